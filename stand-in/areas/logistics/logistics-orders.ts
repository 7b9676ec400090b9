/** The registers of logistics orders, price comparisons, goods sources and container rentals. */
import { urlOfFile } from '../../files'
import { bareStep, detail, list, paged, pageOf, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, type Kind, type Row } from '../../records'
import { day } from '../../seeds'
import { dispatching, shipping, waybillsOf } from './consignments'
import { boxPrice, boxRental, chooseCarrier, comparison, goodsSource, logisticsOrder, quotesOf } from './logistics-records'

// Logistics orders

/** The form sends its lists under different names than it reads them by. */
function asKept({ portList, containerList, ...order }: Row) {
  // A missing or non-numeric weight becomes NaN and fails the comparison, so it is refused like
  // zero. Creating and updating an order both pass through here.
  if (!(Number(order.GOODS_WEIGHT) > 0)) refuse('数量必须是大于0的数字')
  return { ...order, gangkouList: portList, jizhuangList: containerList }
}

/** The report has its own field names for some labels. Its dispatch and shipping states come from the waybills. */
function reported(row: Row, me: User): Row {
  // The three labels are taken out of the order first, so they appear only under the report's
  // names and not twice.
  const { DATA_SOURCE_STR, WORK_TYPE_STR, BUSINESS_TERMS_STR, ...order } = logisticsOrder.show(row, me)
  return {
    ...order,
    DATA_SOURCESTR: DATA_SOURCE_STR,
    WORK_TYPESTR: WORK_TYPE_STR,
    BUSINESS_TERMSTR: BUSINESS_TERMS_STR,
    DATA_AUDITSTR: '审核通过',
    DATA_DISPATCHSTR: dispatching(waybillsOf(row)),
    DATA_LOGISTICSTR: shipping(waybillsOf(row)),
  }
}

/**
 * Serves both the report and one order's detail, chosen by TYPE. TYPE and the two dates are taken
 * out of `ask`, so they do not reach `pageOf` under their own names.
 */
const report: Operation = ({ TYPE, DATE_START, DATE_END, ...ask }, me) => {
  // LOGISTIC_BILLCODE is given on submission and deleted on withdrawal, so having one means that
  // the order is submitted.
  const submitted = logisticsOrder.all.filter(row => row.LOGISTIC_BILLCODE && logisticsOrder.isParty(row, me))
  if (TYPE === 'DETAIL') {
    // Searches only what the user may see, so another company's order and an unknown number get
    // the same answer.
    const row = submitted.find(row => row.LOGISTIC_BILLCODE === ask.LOGISTIC_BILLCODE) ?? refuse('物流订单不存在或已被删除')
    return { detail: logisticsOrder.show(row, me) }
  }
  const rows = submitted.map(row => reported(row, me))
  return { page: pageOf({ ...ask, _CREATE_DATE_START_: DATE_START, _CREATE_DATE_END_: DATE_END }, me, rows) }
}

// The three registers that share one form

/** A detail operation: the bill under one key, and its rows under another. */
const view =
  (of: Kind, bill: string, rows: string): Operation =>
  (ask, me) => {
    // The key in `rows` is computed, so one function serves kinds that keep their rows under
    // different names. The rest is a new object, and deleting from it leaves what `show` returned
    // alone.
    const { [rows]: held, ...shown } = of.show(of.read(ask, me), me)
    delete shown.DETAIL_LIST
    return { [bill]: shown, [rows]: held }
  }

/**
 * What differs between the three saving operations. `rows` names the field under which the kind
 * keeps the lines that the app sends as detailTable.
 */
interface Form {
  rows: string
  /** The required fields, with their labels: the app sends them even when empty, so the server validates. */
  needs: Row
  /** Further validation. */
  check: (ask: Row) => unknown
  /** The server's default values for a new bill. */
  own: () => Row
}

/**
 * The form is fixed when the module loads, but `own` is called at each new bill, so a default such
 * as today's date is the day of saving.
 */
const saving =
  (of: Kind, { rows, needs, check, own }: Form): Operation =>
  ({ OPT_TYPE, detailTable, ...bill }, me) => {
    // Null and undefined count as empty, while the number 0 counts as filled in. Fields are
    // checked in the order of `needs`, and the first empty one is named.
    for (const [field, word] of Object.entries(needs)) if ((bill[field] ?? '') === '') refuse(`${word}不能为空`)
    const sent = { ...bill, [rows]: detailTable }
    // Must follow the renaming above, because a check may read the lines under their kept name, as
    // the rental's does with detailList.
    check(sent)
    // An update changes an existing bill and gets no defaults. For a new one, a default is added
    // only where the form left that field empty, so a SUPPLY_DATE that was sent is kept.
    if (OPT_TYPE === 'UPDATE') of.do('save', of.one(bill, me), me, sent)
    else of.add({ ...sent, ...Object.fromEntries(Object.entries(own()).filter(([field]) => !bill[field])) }, me)
  }

/**
 * Gives true or refuses, so callers can ignore the result. '0', a word and a missing value are all
 * refused.
 */
const positive = (value: unknown, word: string) => Number(value) > 0 || refuse(`${word}必须是大于0的数字`)
/**
 * Shared by comparisons and goods sources. Both spread it last, so their own fields are reported
 * first.
 */
const TRANSPORT = { CARGO_NAME: '货物名称', DISPATCH_TYPE: '发运类型', RECEIPT_TYPE: '收货类型' }

const saveComparison = saving(comparison, {
  rows: 'zzList',
  needs: { COMPARE_NAME: '比价名称', START_TIME: '开始时间', END_TIME: '结束时间', ...TRANSPORT },
  check: bill => positive(bill.GOODS_NUM, '数量'),
  own: () => ({ DATA_SOURCE: '2' }),
})

const saveSource = saving(goodsSource, {
  rows: 'zzList',
  needs: { BUSINESS_TYPE: '货物形式', BUSINESS_TERMS: '业务条款', CONTACT_PERSON: '联系人', ...TRANSPORT },
  // The quantity of a goods source is PLAN_CARRIED, where a comparison has GOODS_NUM, though the
  // user reads the same word in both messages.
  check: bill => positive(bill.PLAN_CARRIED, '数量'),
  own: () => ({ SUPPLY_DATE: day() }),
})

const saveRental = saving(boxRental, {
  rows: 'detailList',
  needs: { COMPANY_CODE: '供箱单位', BOX_USE_PERIOD: '用箱周期', BOX_USE_START_DATE: '用箱开始日期', BOX_RENT_PORT: '租箱港口' },
  check: ({ detailList }) => {
    // Without this an empty or missing list would have no line for the loop below to refuse.
    if (!detailList?.length) refuse('请添加箱信息')
    for (const line of detailList) positive(line.BOX_RENT_NUM, '租箱量')
  },
  own: () => ({ BILL_SOURCESTR: '移动端登记' }),
})

/** A picture, a document, and a file without a URL. */
const attachments = (UPLOAD_DATE: string) => [
  { FILE_TYPE: 'image', FILE_NAME: '货物照片.png', FILE_SIZE: '286KB', UPLOAD_DATE, fileUrl: urlOfFile('sample/货物照片.png') },
  { FILE_TYPE: 'pdf', FILE_NAME: '质检报告.pdf', FILE_SIZE: '1.2MB', UPLOAD_DATE, fileUrl: urlOfFile('sample/质检报告.pdf') },
  { FILE_TYPE: 'xls', FILE_NAME: '发运计划.xls', FILE_SIZE: '38KB', UPLOAD_DATE },
]

/**
 * Maps each operation name to its handler. `bareStep` takes either a fixed step or a function that
 * picks one from the request, which is how a single operation both submits and withdraws. Two
 * names list the same comparisons.
 */
export const logisticsOrders: Area = {
  'com.quorin.zod.lytmsxt.wx.orderList': list('data.page', logisticsOrder),
  'com.quorin.zod.lytmsxt.wx.orderDetail': detail('data.order', logisticsOrder),
  'com.quorin.zod.lytmsxt.wx.order.create': (ask, me) =>
    void logisticsOrder.add({ DATA_SOURCE: '2', DOTPRICE_DATE: day(), ...asKept(ask) }, me),
  'com.quorin.zod.lytmsxt.wx.order.update': (ask, me) => void logisticsOrder.do('save', logisticsOrder.one(ask, me), me, asKept(ask)),
  'com.quorin.zod.lytmsxt.wx.order.delete': bareStep(logisticsOrder, 'delete'),
  'com.quorin.zod.lytmsxt.wx.order.submit': bareStep(logisticsOrder, 'submit'),
  'com.quorin.zod.lytmsxt.wx.order.submit.cancel': bareStep(logisticsOrder, 'withdraw'),
  'com.quorin.zod.lytmsxt.wx.order.detail.list': report,

  'com.quorin.zod.lytmsxt.bj.select': list('data.page', comparison),
  'com.quorin.zod.lytmsxt.bj.view': view(comparison, 'bjBean', 'zzList'),
  'com.quorin.zod.lytmsxt.bj.add': saveComparison,
  'com.quorin.zod.lytmsxt.bj.delete': bareStep(comparison, 'delete'),
  'com.quorin.zod.lytmsxt.bj.submit': bareStep(comparison, ask => (ask.TYPE === 'SUBMIT' ? 'submit' : 'withdraw')),
  'com.quorin.zod.lytmsxt.wx.compare.page': list('data.page', comparison),
  'com.quorin.zod.lytmsxt.wx.compare.comparison.select': (ask, me) => ({ page: paged(ask, quotesOf(comparison.read(ask, me))) }),
  'com.quorin.zod.lytmsxt.wx.bindSchemeCompareCompany': chooseCarrier,
  'com.quorin.zod.lytmsxt.wx.compare.generate.order': bareStep(comparison, 'generate'),
  'com.quorin.zod.lytmsxt.wx.compare.cancel': bareStep(comparison, 'abort'),

  'com.quorin.zod.lytmsxt.hySelect': list('data.page', goodsSource),
  'com.quorin.zod.lytmsxt.hy.view': view(goodsSource, 'hyBean', 'zzList'),
  'com.quorin.zod.lytmsxt.hy.add': saveSource,
  'com.quorin.zod.lytmsxt.hy.delete': bareStep(goodsSource, 'delete'),
  'com.quorin.zod.lytmsxt.hy.sxj': bareStep(goodsSource, ask => (Number(ask.UP_DOWN_STATE) === 1 ? 'shelve' : 'unshelve')),
  'com.quorin.zod.lytmsxt.hy.fileList': (ask, me) => {
    const source = goodsSource.read(ask, me)
    // The source's `file` only decides whether there are attachments. The list itself is the same
    // for each source that has one, dated by its SUPPLY_DATE.
    return { fileList: source.file ? attachments(source.SUPPLY_DATE) : [] }
  },

  'com.quorin.zod.lytmsxt.wx.boxRent.page': list('data.page', boxRental),
  'com.quorin.zod.lytmsxt.wx.boxRent.detail': view(boxRental, 'zxBean', 'detailList'),
  'com.quorin.zod.lytmsxt.wx.boxRent.price': ask => ({ price: boxPrice(ask) }),
  'com.quorin.zod.lytmsxt.wx.boxRent.edit': saveRental,
  'com.quorin.zod.lytmsxt.wx.boxRent.delete': bareStep(boxRental, 'delete'),
  'com.quorin.zod.lytmsxt.wx.boxRent.sub': bareStep(boxRental, ask => (Number(ask.DATA_SUBMITSTATE) === 1 ? 'submit' : 'withdraw')),
}
