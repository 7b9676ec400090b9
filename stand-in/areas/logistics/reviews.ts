/** Evaluations of an order's carrier and drivers, and complaints about them: one of each at most. */
import { urlOfFile } from '../../files'
import { dayRange, pageOf, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { companyName, kind, refuse, take, type Kind, type Row } from '../../records'
import { day, soon } from '../../seeds'
import {
  aboutOrder,
  consignment,
  consignments,
  dispatching,
  driverOf,
  partWaySince,
  shipping,
  vehicleOf,
  waybillsOf,
  type Consignment,
} from './consignments'
import { freightContract, inTurn, SIGNED } from './freight-contracts'

const GRADES = [1, 2, 3, 4].map(slot => `EVALUATION_TYPE${slot}`)
/**
 * The grades vary by slot: for 1 the sums are 1, 2, 3 and 4, so the third slot gets 4 (满意) and the
 * others 5 (非常满意). Each code is stored next to its wording.
 */
const graded = (i: number) =>
  Object.fromEntries(
    GRADES.flatMap((field, at) => {
      const [code, word] = (i + at) % 3 ? ['5', '非常满意'] : ['4', '满意']
      return [
        [field, code],
        [field + '_STR', word],
      ]
    }),
  )

/** `carrier` holds the review of the carrier; `drivers` holds the review of each driver, by waybill number. */
const reviewKind = (name: string, every: number, said: (i: number) => Row) =>
  kind(name, 'REVIEW_BILLCODE', 'shipper', {
    // As a getter this runs when `seeds` is read, not when the object is written down, and it
    // takes the signed contracts as they are at that moment.
    get seeds() {
      const signed = inTurn(freightContract.all.filter(made => made.SEAL_STATE === SIGNED))
      // With 3 the turns 2, 5, 8 and so on get a review, with 5 the turns 4, 9, 14. Turn 14 is in
      // both, so that order has an evaluation and a complaint. `parties` is copied from the
      // contract, so the review belongs to the same companies.
      return signed
        .filter(({ turn }) => turn % every === every - 1)
        .map(({ row, turn }) => ({
          ...take('LOGISTIC_BILLCODE parties', row),
          REVIEW_TIME: partWaySince(row.CONTRACT_DATE, 0.7),
          carrier: { ...said(turn), path: 'sample/公路卸货现场.png' },
          drivers: Object.fromEntries(waybillsOf(row).map((bill, at) => [bill.WAYBILL_BILLCODE, said(turn + at + 1)])),
        }))
    },
  })
/**
 * The keys do double duty: they choose the kind and they are the prefix of the field names sent to
 * the app, so renaming one changes the answers.
 */
const reviewKinds = {
  EVALUATION: reviewKind('评价', 3, i => ({ ...graded(i), EVALUATION_DESC: i % 2 ? '准时到达，沟通顺畅' : '货物完好，单据齐全' })),
  FEEDBACK: reviewKind('投诉', 5, i => ({ EVALUATION_DESC: i % 2 ? '篷布破损，货物受潮' : '比约定时间晚到两天' })),
}
type Prefix = keyof typeof reviewKinds

/**
 * This lookup by order number is what limits an order to one review of a kind: `file` refuses if
 * it finds a row. It gives undefined if there is none.
 */
const filed = (of: Kind, { order }: Consignment) => of.all.find(row => row.LOGISTIC_BILLCODE === order.LOGISTIC_BILLCODE)

function listed(each: Consignment): Row {
  const row: Row = { ...aboutOrder(each), WAYBILL_STATE_STR: shipping(each.waybills), DATA_DISPATCH_STR: dispatching(each.waybills) }
  // Both kinds add a state and a time under their own prefix. Without a review the state is 0 and
  // the time undefined.
  for (const [prefix, of] of Object.entries(reviewKinds)) {
    const review = filed(of, each)
    Object.assign(row, { [`${prefix}_STATE`]: review ? 1 : 0, [`${prefix}_TIME`]: review?.REVIEW_TIME })
  }
  return row
}

/** The carrier and the drivers that can be reviewed, each with the existing review, if any. */
function judged(prefix: Prefix, each: Consignment) {
  const review = filed(reviewKinds[prefix], each)
  // The stored path is taken out and replaced by a URL for the app. The default covers a missing
  // review, which then adds nothing but an undefined `fileUrl`.
  const told = ({ path, ...said }: Row = {}) => ({ ...said, fileUrl: path && urlOfFile(path) })
  // Before a review exists the date is today's, as the form's starting value. The drivers are
  // listed from the waybills, not from the review, so drivers who were not judged appear too;
  // their batch numbers count from 1.
  return {
    [`${prefix}_DATE`]: review?.REVIEW_TIME.slice(0, 10) ?? day(),
    [`${prefix}_ORG`]: { ...take('ORG_NAME DEPT_NAME', aboutOrder(each)), ...told(review?.carrier) },
    [`${prefix}_DRIVER_LIST`]: each.waybills.map((bill, at) => ({
      EVALUATION_OPTBATCH: bill.WAYBILL_BILLCODE,
      BILLBATCH: review && `${each.order.LOGISTIC_BILLCODE}-${at + 1}`,
      DATAS_CARNUM: vehicleOf(bill),
      DRIVER_NAME: driverOf(bill),
      ...told(review?.drivers[bill.WAYBILL_BILLCODE]),
    })),
  }
}

function orderInfo(each: Consignment): Row {
  const { order, contract, waybills, receiver } = each
  // The sending date is that of the first waybill and the unloading date that of the last, both
  // undefined without waybills. The contract's fields are spread in only if there is a contract.
  return {
    ...aboutOrder(each),
    ...take('WORK_TYPE_STR COMPANY_PHONE GOODS_WEIGHT EMPLOYEE_NAME OPERATOR_NAME CONTAINER_CLASS_STR', order),
    DATA_DISPATCH_STR: dispatching(each.waybills),
    DATA_LOGISTIC_STR: shipping(each.waybills),
    DATAS_BALCORPNAME: companyName(receiver),
    DATA_SUBMITSTATE: 1,
    DATA_SUBMITSTATE_STR: '已生效',
    DATA_AUDIT_STR: '审核通过',
    DATA_AUDIT_DATE: order.CREATE_DATE,
    ORDER_CREATE: order.EX_COMPLETE_DATE,
    CONSIGN_ADATE: waybills[0]?.CONSIGN_ADATE,
    UNLOAD_ADATE: waybills.at(-1)?.UNLOAD_ADATE,
    DD_TYPE_STARTAREA_STR: order.DISPATCH_TYPE,
    STARTAREA_PHONE: order.CONSIGNOR_PHONE,
    DD_TYPE_DESTINAREA_STR: order.RECEIPT_TYPE,
    DESTINAREA_PHONE: order.CONSIGNEE_PHONE,
    CONTAINER_TYPE_STR: order.CONTAINER_TYPE,
    CONTAINER_FEATURE_STR: order.CARGO_SOURCE_STR,
    PNTREE_NAME: order.CARGO_CATEGORY,
    CONTAINER_USAGE_STR: order.CONTAINER_USAGESTR,
    CONTAINER_SIZE: order.CONTAINER_QUANTITY,
    CONTAINER_HIRE_FLAG: order.RENTAL_CONTAINER,
    ...(contract && {
      IS_CONTRACT: 1,
      SIGN_DATE: contract.CONTRACT_DATE,
      SIGN_PLACE: contract.CONTRACT_SIGNINGAT,
      PROTOCOL_TYPE: '单次运输合同',
      PROTOCOL_STARTDATE: contract.CONTRACT_STARTDATE,
      PROTOCOL_ENDDATE: contract.CONTRACT_ENDDATE,
      PAY_DESCRIBE: contract.DD_TYPE_SETTLEMENT,
      PROTOCOL_NAME: `${order.PARTSNAME_NAME}运输合同`,
      SERVICE_DESCRIBE: '运输及装卸',
      DATA_EDIT_DEPT: contract.DEPT_NAME,
    }),
    portList: order.gangkouList?.map((port: Row) => port.PORT_NAME),
    ...judged('EVALUATION', each),
    ...judged('FEEDBACK', each),
  }
}

function own(ask: Row, me: User) {
  // `consignment` finds what this user may see, which can include orders where the company has
  // another role. Only the receiver gets past the next line, for reading the detail as well as for
  // writing.
  const each = consignment(ask, me)
  return each.receiver === me.company ? each : refuse('只有收货方可以执行此操作')
}

/** Of a row's attachments the detail shows the first. */
const kept = (row: Row, files?: Row[]) => ({
  ...take(['EVALUATION_DESC', ...GRADES, ...GRADES.map(field => field + '_STR')].join(' '), row),
  path: files?.[0]?.fileFullPath,
})

/**
 * This builds the handler for either kind; only `check` differs. All refusals come before `add`,
 * so a rejected request stores nothing.
 */
const file =
  (prefix: Prefix, check: (rows: Row[]) => unknown): Operation =>
  (ask, me) => {
    const { LOGISTIC_BILLCODE, EVALUATION_DETAILS_ORG: carriers = [], EVALUATION_DETAILS_DRIVER: drivers = [], fileList } = ask
    const each = own(ask, me)
    if (!each.waybills.length) refuse('未获取到运单数据')
    if (filed(reviewKinds[prefix], each)) refuse(`该订单已${reviewKinds[prefix].name}`)
    // The carriers must come first in this list, because the check for evaluations looks at its
    // first row only, while that for complaints accepts a description in any row.
    check([...carriers, ...drivers])
    // Drivers are keyed by the waybill number that `judged` sent out as EVALUATION_OPTBATCH, and
    // `judged` finds them again by it. If a number is sent twice, the later row wins.
    const ofDrivers = Object.fromEntries(drivers.map((row: Row) => [row.EVALUATION_OPTBATCH, kept(row, row.fileList2)]))
    // Only the first carrier row is kept. A complaint about drivers alone has none, so the empty
    // object stands in for it.
    reviewKinds[prefix].add({ LOGISTIC_BILLCODE, REVIEW_TIME: soon(), carrier: kept(carriers[0] ?? {}, fileList), drivers: ofDrivers }, me)
  }

export const reviews: Area = {
  'com.quorin.zod.lytmsxt.wx.evaluation.queryWaybill': (ask, me) => {
    // An order is listed only for its receiver and only once it has a contract, whether or not
    // waybills exist yet.
    const offered = consignments(me).filter(each => each.receiver === me.company && each.contract)
    // Orders with waybills come first: the others can't be reviewed yet.
    const rows = [...offered.filter(each => each.waybills.length), ...offered.filter(each => !each.waybills.length)].map(listed)
    // The two ranges use separate prefixes, so they can be set independently. They are spread
    // after `ask` when the page is made and so take precedence over it.
    const days = { ...dayRange('EVALUATION_TIME', ask, 'EVALUATION_'), ...dayRange('FEEDBACK_TIME', ask, 'FEEDBACK_') }
    return { page: pageOf({ ...ask, ...days }, me, rows) }
  },
  'com.quorin.zod.lytmsxt.wx.evaluation.detail': (ask, me) => {
    const each = own(ask, me)
    // 0 tells the app that there are waybills to review, 1 that there are none.
    return { orderInfo: orderInfo(each), wayType: each.waybills.length ? 0 : 1 }
  },
  'com.quorin.zod.lytmsxt.wx.evaluation.insert': file(
    'EVALUATION',
    ([carrier = {}]) => GRADES.every(grade => carrier[grade]) || refuse('请完成对承运商的各项评价'),
  ),
  'com.quorin.zod.lytmsxt.wx.feedback.insert': file('FEEDBACK', rows => rows.some(row => row.EVALUATION_DESC) || refuse('请填写投诉描述')),
  'com.quorin.zod.lytmsxt.wx.feedback.cancel': ({ EVALUATION_OPTCODE }, me) => {
    // The app sends the order number under another name here, so it is renamed for `own`, which
    // also makes sure that the receiver is asking. After the removal `filed` finds nothing, and a
    // new complaint can be made.
    const complaint = filed(reviewKinds.FEEDBACK, own({ LOGISTIC_BILLCODE: EVALUATION_OPTCODE }, me)) ?? refuse('该订单未投诉')
    reviewKinds.FEEDBACK.remove(complaint)
  },
}
