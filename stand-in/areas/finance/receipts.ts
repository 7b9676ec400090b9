/**
 * Warehouse receipts. One record is the application, the valid receipt, and its cancellation or split; its lines are `goodsList`.
 * FINANCE_STATUS and PROJECT_CODE say which financing holds it (financing.ts sets them). A transfer is a bill of its own.
 *
 *   saveReceipt(sent, me)                              creates one, or runs the step "save"; the step "apply" follows
 *   receipt.do('cancel', row, me, { CANCEL_REMARK, contractId })
 *   receipt.do('split', row, me, { SPLIT_NUM, splitList, contractId })   parts name their line (OLD_MID) and their SPLIT_BATCH
 *   offerReceipt(row, buyer, me), transfer.do('confirm', row, me, { NEW_NAME, DATE_START, … })
 */
import { dictionaries, parse } from '../../dictionaries'
import { cents, total } from '../../figures'
import { list, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { companyName, kind, refuse, take, type Row } from '../../records'
import { number, soon } from '../../seeds'
import { audited, rejection, stateDictionary, verdicts } from './audits'
import { handOver, held, shares, stock, totals, valued } from './stock'

export const INSURANCE = 'INSURANCE_FLAG INSURANCE_CODE INSURANCE_USER_NAME INSURANCE_AMOUNT INSURANCE_DATE_START INSURANCE_DATE_END'
/** The fields that a receipt passes on to the receipts created from it. */
export const HEAD =
  'NAME WAREHOUSE_CODE WAREHOUSE_NAME WAREHOUSE_ADDRESS DATE_START DATE_END STOCK_APPLY_USER STOCK_HANDLER STOCK_HANDLER_CONTACT ' +
  'LOSS_STANDARD STOCK_IN_FILE_NAME STOCK_IN_FILE_PATH QUALITY_FILE_NAME QUALITY_FILE_PATH PLEDGE_TYPE GOODS_TYPE qualityInfo'

/** The values of FINANCE_STATUS. */
export const FREE = 0
export const FINANCING = 10
export const PLEDGED = 20
export const RELEASED = 50
const isUnbound = (row: Row) => [FREE, RELEASED].includes(row.FINANCE_STATUS)
/** Valid, and held by no financing: it may be financed, cancelled, split or sold. */
export const isFree = (row: Row) => row.STATUS === 100 && isUnbound(row)

const splitStates = parse('430:未拆分 400:拆分审核中 408:拆分审批中 410:拆分驳回 420:已拆分')
dictionaries.set('finance/数字资产拆分状态', splitStates)

const noteVerdicts = verdicts({ CONFIRM: [5, 8], CANCEL_AUDIT: [310, 318], SPLIT_AUDIT: [400, 408] })

export const receipt = kind('仓单', 'CODE', 'borrower keeper regulator', {
  type: 'BT3001',
  mark: 'CD',
  seeds: 0,
  states:
    '0:已保存 5:待审核 8:审批中 10:已驳回 100:有效 150:转让中 200:已转让 300:已注销 310:注销待审核 318:注销审批中 320:注销驳回 ' +
    '400:拆分审核中 408:拆分审批中 410:拆分驳回 420:已拆分',
  steps: [
    [[0, 10], 'save', 'borrower', 0],
    [[0, 10], 'apply', 'borrower', 5],
    [[0, 10], 'delete', 'borrower', null],
    [5, 'revoke', 'borrower', 0],
    ...audited('keeper', 5, 8, 100, 10),
    [100, 'reopen', 'keeper', 5],

    [100, 'cancel', 'borrower contract', 310],
    [[310, 320], 'uncancel', 'borrower', 100],
    ...audited('keeper', 310, 318, 300, 320),

    [[100, 410], 'split', 'borrower contract', 400],
    [[400, 410], 'unsplit', 'borrower', 100],
    ...audited('keeper', 400, 408, 420, 410),

    [100, 'sell', 'borrower', 150],
  ],
  also: 'STOCK_RECEIPT_CODE=CODE ASSET_CODE=CODE CONFIRM_NAME=CONFIRM_USERNAME',
  noted(does, row, me) {
    if (row.STATUS === 100 && !isUnbound(row)) refuse('仓单正在融资或已质押，不能执行此操作')
    if (does === 'unsplit') Object.assign(row, { SPLIT_NUM: '', splitList: [] })
    noteVerdicts(does, row, me)
  },
  shown(row) {
    const CF_STATUS = splitStates.has(String(row.STATUS)) ? row.STATUS : 430
    const words = splitStates.get(String(CF_STATUS))
    return {
      ...totals(row),
      ...paperOf(row),
      CF_STATUS,
      CF_STATUS_NAME: words,
      CF_STATUS_STR: words,
      CAN_APPLY: Number(isFree(row)),
      CAN_CANCEL: Number(isFree(row)),
      OWNER_NAME: companyName(row.parties.borrower),
      OWNER_CODE: row.parties.borrower,
    }
  },
})
stateDictionary('数字资产状态', receipt)
stateDictionary('数字资产状态[运营]', receipt, state => state > 0)
stateDictionary('仓单申请状态', receipt, state => state <= 100)
stateDictionary('仓单申请审核状态', receipt, state => state > 0 && state <= 100)
stateDictionary('数字资产拆分审核状态', receipt, state => state >= 400)

/** The electronic receipt exists once the keeper has passed it. */
export const paperOf = ({ STATUS, CODE }: Row) =>
  STATUS < 100 ? { PDF_NAME: '', PDF_PATH: '' } : { PDF_NAME: `电子仓单${CODE}.pdf`, PDF_PATH: `sample/电子仓单${CODE}.pdf` }

/** The papers of a receipt, as certificates. */
export const certificatesOf = (row: Row): Row[] =>
  [certificate(20, row.STOCK_IN_FILE_NAME, row.STOCK_IN_FILE_PATH), certificate(10, row.QUALITY_FILE_NAME, row.QUALITY_FILE_PATH)].filter(
    ({ FILE_PATH }) => FILE_PATH,
  )

export function certificate(CERTIFICATE_TYPE: number, FILE_NAME: string, FILE_PATH = `sample/${FILE_NAME}`): Row {
  const words = dictionaries.get('finance/数字资产凭证类型')!.get(String(CERTIFICATE_TYPE))
  return { CERTIFICATE_TYPE, CERTIFICATE_TYPE_STR: words, CERTIFICATE_TYPE_NAME: words, FILE_NAME, FILE_PATH }
}

held.lines = () => receipt.all.filter(({ STATUS }) => ![0, 10, 200, 300, 420].includes(STATUS)).flatMap(row => row.goodsList)

export function saveReceipt({ goodsList = [], ...head }: Row, me: User): Row {
  const sent = { ...head, goodsList: goodsList.map(valued), FINANCE_STATUS: FREE }
  return receipt.named(head) ? receipt.do('save', receipt.one(head, me), me, sent) : receipt.add({ ...sent, CREATE_DATE: soon() }, me)
}

receipt.when(5, ({ goodsList, parties }) => {
  if (!goodsList.length) refuse('请添加物资')
  for (const { GOODS_CODEBILL, PARTSNAME_NAME } of goodsList) {
    const line = stock.all.find(line => line.GOODS_CODEBILL === GOODS_CODEBILL && line.parties.borrower === parties.borrower)
    const { AVAILABLE_COUNT, AVAILABLE_WEIGHT } = shares(line ?? refuse(`${PARTSNAME_NAME}不在贵司的库存中`))
    if (AVAILABLE_COUNT < 0 || AVAILABLE_WEIGHT < 0) refuse(`${PARTSNAME_NAME}的可用库存不足`)
  }
})

/** A receipt that is valid from the start, since it is made of another. */
function issue(sent: Row, me: User, parties: Row) {
  const row = receipt.add({ ...sent, FINANCE_STATUS: FREE, CREATE_DATE: soon() }, me, parties)
  receipt.move(row, 100, me)
  return row
}

receipt.when(400, ({ goodsList, splitList = [] }) => {
  for (const line of goodsList) {
    const parts = splitList.filter(({ OLD_MID }: Row) => String(OLD_MID) === String(line.MID))
    if (['GOODS_COUNT', 'GOODS_WEIGHT', 'GOODS_AMOUNT'].some(field => total(parts, field) !== line[field]))
      refuse(`${line.PARTSNAME_NAME}拆分后的合计与原仓单不符`)
  }
})

receipt.when(420, (row, me) => {
  const lineOf = (part: Row) => ({
    ...row.goodsList.find(({ MID }: Row) => String(MID) === String(part.OLD_MID)),
    ...take('GOODS_COUNT GOODS_WEIGHT', part),
  })
  for (const batch of new Set(row.splitList.map(({ SPLIT_BATCH }: Row) => SPLIT_BATCH))) {
    const goodsList = row.splitList
      .filter(({ SPLIT_BATCH }: Row) => SPLIT_BATCH === batch)
      .map((part: Row) => ({ ...valued(lineOf(part)), GOODS_AMOUNT: part.GOODS_AMOUNT }))
    issue({ ...take(`${HEAD} ${INSURANCE}`, row), NAME: `${row.NAME}-${batch}`, PARENT_CODE: row.CODE, goodsList }, me, row.parties)
  }
})

export const transfer = kind('仓单转让', 'TRANSFER_CODE', 'seller buyer keeper', {
  mark: 'ZR',
  seeds: 0,
  states: '20:待审核 50:待买方确认 70:已拒绝 200:已完成',
  dictionary: 'finance/仓单转让记录状态',
  steps: [
    [20, 'pass', 'office', 50],
    [20, 'reject', 'office', 70],
    [50, 'confirm', 'buyer', 200],
  ],
  shown: totals,
})

/** Creates the transfer of a receipt, as if it had been listed and ordered in the trade hall. */
export function offerReceipt(row: Row, buyer: string, me: User) {
  receipt.do('sell', row, me)
  const { GOODS_AMOUNT } = totals(row)
  const i = transfer.all.length
  const sale = {
    GOODS_BILLCODE: number('GP', i, -2),
    HANG_DATE: soon(-2900),
    HANG_AMOUNT: cents(GOODS_AMOUNT * 1.03),
    ORDER_BILLCODE: number('DD', i, 0),
    ORDER_DATE: soon(-45),
    ORDER_AMOUNT: cents(GOODS_AMOUNT * 1.02),
  }
  const told = { ...take(`${HEAD} ${INSURANCE} goodsList`, row), certList: certificatesOf(row), STOCK_RECEIPT_CODE: row.CODE }
  return transfer.add({ ...told, ...sale, CREATE_DATE: soon() }, me, { buyer })
}

/** The receipt that a bill refers to, as a writable record. */
export const receiptOf = ({ STOCK_RECEIPT_CODE }: Row) => receipt.find({ CODE: STOCK_RECEIPT_CODE }) ?? refuse('仓单不存在或已被删除')

transfer.when(70, (row, me) => receipt.move(receiptOf(row), 100, me))
transfer.when(200, (row, me) => {
  const sold = receiptOf(row)
  receipt.move(sold, 200, me)
  const bought = { ...take(`${HEAD} ${INSURANCE}`, row), NAME: row.NEW_NAME || row.NAME, goodsList: handOver(sold.goodsList, me) }
  row.NEW_STOCK_RECEIPT_CODE = issue(bought, me, { borrower: me.company }).CODE
  row.COMPLATE_DATE = soon()
})

const rejectCancellation = rejection(receipt, 'CANCEL_AUDIT_REMARK')
/** One operation both rejects a cancellation and undoes a receipt's audit: only the former sends STATUS 320 (rejected). */
const auditCancel: Operation = (ask, me, visit) =>
  ask.STATUS === 320 ? rejectCancellation(ask, me, visit) : void receipt.do('reopen', receipt.one(ask, me), me)

export const receipts: Area = {
  'com.quorin.scf.manage.mobile.receipt.audit.main': list('data.page', receipt, 'keeper', [5, 8, 10, 100]),
  'com.quorin.scf.manage.mobile.dam.warehouse.receipt.service.confirm': rejection(receipt, 'CONFIRM_REMARK'),
  'com.quorin.scf.manage.mobile.receipt.cancel.audit.main': list('data.page', receipt, 'keeper', [300, 310, 318, 320]),
  'com.quorin.scf.manage.mobile.service.warehouse.receipt.audit.cancel': auditCancel,
  'com.quorin.scf.manage.mobile.receipt.split.audit.main': list('data.page', receipt, 'keeper', [400, 408, 410, 420]),
  'com.quorin.scf.manage.mobile.dam.split.audit': rejection(receipt, 'REMARK'),
}
