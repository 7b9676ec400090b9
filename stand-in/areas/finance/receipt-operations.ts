/** The operations of owner, regulator and keeper on receipts and their stock. The keeper's audits are in receipts.ts. */
import { list, pageOf, put, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, take, without, type Row } from '../../records'
import { signData } from '../../signing'
import { assessment, project } from './financing'
import { attributeCounts, attributesOf } from './quality'
import { HEAD, INSURANCE, isFree, paperOf, PLEDGED, receipt, saveReceipt, transfer } from './receipts'
import { shares, stock, stockLine } from './stock'

/** A bill without its lists, which the answer carries separately. */
const headOf = (shown: Row) => without('goodsList splitList certList qualityInfo', shown)

/** Adds the count and weight that are currently available in stock to a goods line. */
const withOffer = (line: Row) => {
  // Matched by bill code alone; the first stock line with that code supplies the figures.
  const from = stock.all.find(({ GOODS_CODEBILL }) => GOODS_CODEBILL === line.GOODS_CODEBILL)
  // The stock figures are spread last, so they replace any that were stored with the line. Without
  // a matching stock line there are no shares to take from.
  return { ...line, ...take('AVAILABLE_COUNT AVAILABLE_WEIGHT', from ? shares(from) : {}) }
}

const receiptDetail: Operation = (ask, me) => {
  const row = receipt.read(ask, me)
  // The goods lines come from the stored row and get their offer at the time of reading, so the
  // same receipt can show other available figures later.
  return { form: headOf(receipt.show(row, me)), damGoodsList: row.goodsList.map(withOffer), qualityInfo: row.qualityInfo }
}
const splitDetail: Operation = (ask, me) => {
  const row = receipt.read(ask, me)
  // The parts already stored go out as splitedList, while splitList is always sent empty.
  return { asset: headOf(receipt.show(row, me)), goodsList: row.goodsList, splitList: [], splitedList: row.splitList }
}
const transferDetail: Operation = (ask, me) => {
  const row = transfer.read(ask, me)
  // The lists are taken from the stored row, because headOf has removed them from the shown one.
  return { main: headOf(transfer.show(row, me)), ...take('goodsList certList', row) }
}

const saveApplication: Operation = ({ damInfo = {}, damGoodsList, qualityInfo }, me) => {
  // STATUS is not among the fields taken, so a request cannot set the state itself. The top-level
  // qualityInfo follows the spread and therefore counts even though HEAD names that field too. A
  // missing damGoodsList becomes an empty list in saveReceipt.
  const row = saveReceipt({ ...take(`MID TIMEMD5 REMARK ${HEAD} ${INSURANCE}`, damInfo), qualityInfo, goodsList: damGoodsList }, me)
  // Saving comes first because the step needs a stored record: a rejected receipt goes from 10 to
  // 0 by the save and then from 0 to 5 by apply. Reaching 5 runs the check that there are goods
  // and that the stock covers them. With any other STATUS the receipt stays a draft.
  if (damInfo.STATUS === 5) receipt.do('apply', row, me)
}

/** A step that keeps only the named fields: the app sends whole rows back. */
const stepWith =
  (does: string, fields?: string): Operation =>
  (ask, me) =>
    void receipt.do(does, receipt.one(ask, me), me, fields ? take(fields, ask) : {})

/** Issues a signing ticket, but only if the step would not be refused after the signing. */
const ticket =
  (fits: (row: Row) => boolean): Operation =>
  (ask, me) => {
    // The checks mirror the steps that follow the signing. A receipt in state 320, for example,
    // gets no ticket for another cancellation: it must first go back to 100 through uncancel.
    const row = receipt.read(ask, me)
    if (row.parties.borrower !== me.company) refuse('您没有此操作的权限')
    if (!fits(row)) refuse('仓单当前状态不能执行此操作')
    // The signing data is made from the receipt's code and the user, so a ticket is requested per
    // receipt.
    return { data: { signData: signData(row.CODE, me) } }
  }

const ownStock = (me: User) => stock.all.filter(line => line.parties.borrower === me.company)

/** The lines under a pledged receipt, of the projects that the company takes part in. */
function pledgedStock(me: User) {
  const projects = project.allOf(me).map(row => row.PROJECT_CODE)
  // A receipt that is still in financing (10) does not count, only one that is pledged (20).
  const pledged = receipt.all.filter(row => row.FINANCE_STATUS === PLEDGED && projects.includes(row.PROJECT_CODE))
  // Bill codes link receipt lines to stock lines. The set keeps a stock line that lies under two
  // pledged receipts from being looked up twice.
  const codes = new Set(pledged.flatMap(row => row.goodsList.map((line: Row) => line.GOODS_CODEBILL)))
  // Returns whole stock lines, not the pledged portions: if 40 of 100 tonnes are pledged, the line
  // of 100 comes back.
  return stock.all.filter(line => codes.has(line.GOODS_CODEBILL))
}
/**
 * The weight alone decides. It is worked out at each call, so a line leaves this list as soon as
 * nothing of its weight is available.
 */
const freeStock = (me: User) => ownStock(me).filter(line => shares(line).AVAILABLE_WEIGHT > 0)

const stockList =
  (place: string, linesOf: (me: User) => Row[]): Operation =>
  (ask, me) => {
    // The lines are selected and shaped anew for each request, before paging.
    const lines = linesOf(me).map(line => stockLine(line, me))
    return put(place, pageOf(ask, me, lines))
  }

const camera: Operation = ({ CAMERA_SERIAL }, me) => {
  // Covers the stock lines the user has access to and, for those who take part in a project, the
  // lines pledged to it.
  const watched = [...stock.allOf(me), ...pledgedStock(me)]
  // The serial is tested first, because a missing one would otherwise equal the missing serial of
  // a line without a camera. An unknown camera and one of somebody else get the same answer.
  if (!CAMERA_SERIAL || !watched.some(line => line.CAMERA_SERIAL === CAMERA_SERIAL)) refuse('摄像头不存在或无权查看')
  return { url: `wss://video.example/live/${CAMERA_SERIAL}.flv` }
}

/** Funder and guarantor are no parties of a receipt: they may see its file when they were asked to finance it. */
const receiptFiles: Operation = ({ CODE, STOCK_RECEIPT_CODE }, me) => {
  // Searches all receipts instead of using receipt.read, since funder and guarantor are admitted
  // by a separate test below. An empty CODE falls through to STOCK_RECEIPT_CODE.
  const row = receipt.all.find(row => row.CODE === (CODE || STOCK_RECEIPT_CODE))
  if (!row) return { data: [] }
  // One assessment that names this receipt and has the user as a party is enough, whatever its
  // state.
  const finances = assessment.all.some(each => each.STOCK_RECEIPT_CODE === row.CODE && assessment.isParty(each, me))
  if (!receipt.isParty(row, me) && !finances) refuse('您无权查看该仓单')
  // Below state 100 paperOf gives an empty path, so a receipt in state 8 leads to an empty list
  // and one in state 100 to a single file.
  const { PDF_NAME, PDF_PATH } = paperOf(row)
  return { data: PDF_PATH ? [{ CODE: row.CODE, SIGN_PDF_NAME: PDF_NAME, SIGN_PDF_PATH: PDF_PATH }] : [] }
}

/**
 * Also true for receipts that are no longer valid, such as transferred (200), cancelled (300) or
 * split (420) ones, so they stay in the keeper's list.
 */
const isIssued = (row: Row) => row.STATUS >= 100
/**
 * Includes rejected applications (10). A revoked one returns to 0 and disappears from the lists
 * that use this.
 */
const wasSubmitted = (row: Row) => row.STATUS > 0

/**
 * Several names share one handler, so a change to receiptFiles or splitDetail reaches both client
 * and manage. The cancellation list takes every receipt in state 100, while the split list uses
 * isFree and so omits those held by a financing.
 */
export const receiptOperations: Area = {
  'com.quorin.scf.client.stock.mobile.page': stockList('data.data', ownStock),
  'com.quorin.scf.client.mobile.pledge.stock.service.main': stockList('data.data', pledgedStock),
  'com.quorin.scf.manage.mobile.pledge.stock.list': stockList('data.page', pledgedStock),
  'com.quorin.scf.client.mobile.hik.vodeo.url': camera,
  'com.quorin.scf.manage.mobile.hik.vodeo.url': camera,

  'com.quorin.scf.client.mobile.finance.warehouse.receipt.apply.list': list('data.page', receipt, 'borrower', [0, 5, 8, 10, 100, 320]),
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.goods': stockList('data.data', freeStock),
  'com.quorin.scf.client.partsname.quality.service.queryAttributeCount': ask => ({ data: attributeCounts(ask.PARTSNAME_NAME_LIST ?? []) }),
  'com.quorin.scf.client.partsname.quality.service.queryAttribute': ask => ({ attrList: attributesOf(ask.PARTSNAME_NAME) }),
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.save': saveApplication,
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.submit': stepWith('apply'),
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.revoke': stepWith('revoke'),
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.del': stepWith('delete'),

  'com.quorin.scf.client.mobile.finance.warehouse.receipt.list': list('data.page', receipt, 'borrower', wasSubmitted),
  'com.quorin.scf.client.mobile.finance.warehouse.receipt.detail': receiptDetail,
  'com.quorin.scf.manage.mobile.warehouse.receipt.track.list': list('data.page', receipt, 'regulator', wasSubmitted),
  'com.quorin.scf.manage.mobile.warehouse.receipt.track.detail': receiptDetail,
  'com.quorin.scf.manage.mobile.receipt.manage.main': list('data.page', receipt, 'keeper', isIssued),

  'com.quorin.scf.client.mobile.finance.warehouse.receipt.filelist': receiptFiles,
  'com.quorin.scf.manage.mobile.finance.warehouse.receipt.filelist': receiptFiles,
  'com.quorin.scf.manage.mobile.common.receipt.sign.stage.list': receiptFiles,

  'com.quorin.scf.client.mobile.finance.asset.cancel.list': list('data.page', receipt, 'borrower', [100, 300, 310, 318, 320]),
  'com.quorin.scf.client.mobile.finance.asset.cancel.cancel.createSignContract': ticket(isFree),
  'com.quorin.scf.client.mobile.finance.asset.cancel.save': stepWith('cancel', 'CANCEL_REMARK contractId'),
  'com.quorin.scf.client.mobile.finance.asset.cancel.cancel': stepWith('uncancel'),

  'com.quorin.scf.client.mobile.finance.asset.split.list': list('data.page', receipt, 'borrower', row => isFree(row) || row.STATUS >= 400),
  'com.quorin.scf.client.mobile.finance.asset.split.detail': splitDetail,
  'com.quorin.scf.manage.mobile.finance.asset.split.detail': splitDetail,
  'com.quorin.scf.client.mobile.finance.asset.split.createSignContract': ticket(row => isFree(row) || row.STATUS === 410),
  'com.quorin.scf.client.mobile.finance.asset.split.save': stepWith('split', 'SPLIT_NUM splitList contractId'),
  'com.quorin.scf.client.mobile.finance.asset.split.cancel': stepWith('unsplit'),
  'com.quorin.scf.client.mobile.finance.asset.split.del': stepWith('unsplit'),

  'com.quorin.scf.client.mobile.finance.asset.transfer.list': list('data.page', transfer),
  'com.quorin.scf.client.mobile.finance.asset.transfer.detail': transferDetail,
  'com.quorin.scf.client.mobile.finance.asset.transfer.confirm': (ask, me) =>
    void transfer.do('confirm', transfer.one(ask, me), me, take(`NEW_NAME DATE_START DATE_END ${INSURANCE}`, ask)),
  'com.quorin.scf.manage.mobile.storage.asset.transfer.list': list('data.page', transfer, 'keeper'),
  'com.quorin.scf.manage.mobile.storage.asset.transfer.detail': transferDetail,
}
