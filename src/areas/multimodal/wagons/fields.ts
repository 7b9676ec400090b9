/** The entries of a wagon request, in the order in which they are shown and checked. */
import { is, isPhoneNumber, trim } from '@/checks'
import { blanks, day, exact } from '@/format'
import { codes, comps } from '@/protocol/lists'
import { explainAtOnce } from '@/protocol/request'
import { chooseGoods } from '@/shared/logistics/goods'
import { chooser, date, pick, textarea, type Choices, type Row } from '@/ui'
import { GOODS_CHOOSER, given, typed, type Entry, type Options, type Test } from '../entries'

/**
 * Decides whether the container entries count: `takeType` empties them for other kinds of request,
 * and `faultOf` skips their checks.
 */
export const isBoxed = (request: Row) => is(request.QC_TYPE, 2)

/**
 * Builds a new object at each call, so no two requests share a container. The count starts as
 * null, the texts as empty strings.
 */
export const blankContainer = (): Row => ({
  TOTAL_CONTAINERS: null,
  ...blanks('XXDM XSDM XSDM_NAME XQSLH XLMC DXBZ DXBZ_NAME CKDWL CKFWL'),
})
/**
 * Serves both a new request and the wiping of these details when invoice type 0 is chosen.
 */
export const blankTaxpayer = () => blanks('RECEIVER_NAME TAX_BANK_NAME TAX_ID TAX_ACCOUNT TAX_ADDRESS TAX_PHONE')

/** With a single key, only the code is stored. Choosing the blank option deletes the keys from the record. */
function picked(label: string, keys: string | [name: string, code: string], from: Choices, { then, ...options }: Options = {}): Entry {
  // Passes the list's usual arguments through and adds `explainAtOnce` as a fifth, so each list
  // used through `picked` is queried with it.
  const choices: Choices = (text, page, filter, size) => from(text, page, filter, size, explainAtOnce)
  // The order of the spreads matters: `options` comes last so that a caller can override `must` or
  // the hint. `then` was taken out of `options` beforehand, because it would otherwise replace the
  // wrapper below and the blank option would no longer delete the keys.
  return {
    ...pick(label, typeof keys === 'string' ? ['', keys] : keys, choices, { must: true }),
    then: (row, choice) => {
      // `[keys].flat()` treats a single key and a pair alike. The deletion comes before the
      // caller's `then`, which therefore sees the record as already cleared: after a blank 箱属代码,
      // `isRailwayBox` is false and the booking number is emptied too.
      if (!choice.name) for (const key of [keys].flat()) delete row[key]
      then?.(row, choice)
    },
    ...options,
  }
}
const brief = { hint: '请选择' }
/**
 * The helpers here set `must: true` and spread their options after it, so passing this turns the
 * requirement off.
 */
const optional = { must: false }

/**
 * `days` is a function so that the earliest day is read from the clock when it is called, not
 * fixed when the module loads.
 */
const dated = (label: string, key: string, options?: Options) =>
  date(label, key, { must: true, days: () => ({ from: day(Date.now()) }), ...options })
const needed = (label: string, key: string, max: number, options?: Options) => typed(label, key, { must: true, max, ...options })

/** Validated on blur, which reformats a valid value, and again on save. */
function tested(label: string, key: string, max: number, test: Test, options?: Options, rewrite = (value: string) => value) {
  // Returns undefined for a valid text. It judges the text it is given and not the record, so it
  // can be asked before or after `leave`.
  const fault = (text: string) => (test.passes(text) ? undefined : test.message)
  // Works in place. An empty value is skipped and an invalid one stays as typed, so the user can
  // correct it; "3" in an amount becomes "3.00", but "5吨" is kept.
  const leave = (row: Row) => row[key] && test.passes(row[key]) && (row[key] = rewrite(row[key]))
  return needed(label, key, max, { test, fault, leave, ...options })
}

/**
 * The first digit may not be zero, so "0" and "05" both fail.
 */
const isWhole = (value: string) => /^[1-9]\d*$/.test(value)
/**
 * The pattern runs first, so `exact` is given nothing but plain decimals without sign or exponent.
 * "5." and ".5" match, a lone "." does not, and "0.009" matches but falls below the minimum.
 */
const isAmount = (value: string) => /^(\d+\.?\d*|\.\d+)$/.test(value) && exact(value).gte('0.01')
/**
 * Looks at the form alone: 15 digits, or 17 digits followed by a digit or an x in either case.
 */
const idCard: Test = { passes: value => /^(\d{15}|\d{17}[\dXx])$/.test(value), message: '身份证号格式不正确' }

/**
 * Six characters at most, so the largest count is 999999.
 */
const whole = (label: string, key: string, options?: Options) =>
  tested(label, key, 6, { passes: isWhole, message: `${label}请输入大于0的整数` }, { keys: 'numeric', ...options })
/**
 * Rounding is done on the exact decimal: "1.005" becomes "1.01", where a binary float would give
 * 1.00. As the test demands at least 0.01, a rewritten amount can't turn into "0.00".
 */
const amount = (label: string, key: string, max: number, options?: Options) =>
  tested(label, key, max, { passes: isAmount, message: `${label}不能小于0.01` }, { keys: 'decimal', ...options }, value =>
    exact(value).toFixed(2),
  )

/** Choosing a station sets its bureau and clears its loading place. Places are queried by SENDER_STATION_CODE for both stations. */
function station(end: 'SENDER' | 'RECEIVE', place: 'LOAD' | 'UNLOAD', [name, bureau, where]: [string, string, string]): Entry[] {
  // Used twice below, to store the chosen place and to clear it when the station changes; both
  // must name the same keys.
  const placeKeys: [string, string] = [`${place}_ADDRESS_NAME`, `${place}_ADDRESS_CODE`]
  return [
    picked(name, [`${end}_STATION_NAME`, `${end}_STATION_CODE`], comps.getSENDER_UNIT_NAME, {
      // The bureau comes with the chosen station and is shown as a plain line, so this is where it
      // gets its value. The old place belongs to the old station and is blanked. Only this end is
      // touched: a new 到站 clears UNLOAD_ADDRESS_CODE and leaves LOAD_ADDRESS_CODE alone.
      then: (request, { BUREAU_NAME, BUREAU_CODE }) =>
        Object.assign(request, { [`${end}_BUREAU_NAME`]: BUREAU_NAME, [`${end}_BUREAU_CODE`]: BUREAU_CODE }, blanks(placeKeys)),
    }),
    { label: bureau, value: `${end}_BUREAU_NAME` },
    picked(where, placeKeys, comps.getLoadingPlaceOptions, {
      // Reads the station from the request when called, so the places follow the current choice.
      // The fallback covers a blanked station, whose keys `picked` has deleted.
      filter: (request: Row) => ({ SENDER_STATION_CODE: request[`${end}_STATION_CODE`] ?? '' }),
    }),
  ]
}

function takeType(request: Row) {
  request.PR_CONTAINER_FLAG = isBoxed(request) ? '是' : '否'
  // Leaving the container kind discards what was entered there, so stale values are not sent by
  // `toSave`. Changing to the container kind keeps the object as it is.
  if (!isBoxed(request)) request.container = blankContainer()
}
const isOnItsWay = (request: Row) => is(request.IS_AT_STATION, 0)

/**
 * Some entries rely on earlier ones: a place is looked up by the station before it, and the
 * arrival time depends on 是否已在站. Keep those pairs in order when moving entries.
 */
export const head: Entry[] = [
  picked('请车类型', ['QC_TYPE_NAME', 'QC_TYPE'], codes.getQC_TYPE, { then: takeType }),
  dated('计划装船日期', 'TRAIN_PLAN_DATE'),
  picked('港口', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], comps.getWAREHOUSE_CODE),
  dated('起始日期', 'START_TIME'),
  dated('终止日期', 'END_TIME'),
  given('客户', 'COMPANY_NAME', { demanded: true, missing: '请输入客户' }),
  picked('发货单位', ['SENDER_UNIT_NAME', 'SENDER_UNIT_CODE'], codes.getSENDER_UNIT_NAME),
  ...station('SENDER', 'LOAD', ['发站', '发局名', '装车地点']),
  picked('是否危险品', 'IS_DANGEROUS', codes.queryYesOrNo),
  picked('货物特征', 'GOODS_CHARACTER', codes.GOODS_CHARACTEROptions),
  picked('是否超长限制', 'IS_OVER_LENGTH', codes.IS_or_No_portOptions),
  picked('是否超重', 'IS_OVER_WEIGHT', codes.IS_or_No_portOptions),
  picked('收货单位', ['RECEIVER_UNIT_NAME', 'RECEIVER_UNIT_CODE'], codes.getSENDER_UNIT_NAME),
  ...station('RECEIVE', 'UNLOAD', ['到站', '到局名', '卸车地点']),
  picked('车种汉字', ['CZ_NAME', 'CZ_CODE'], codes.CZ_NAMEOptions, { hint: '请选择车种', missing: '请选择车种' }),
  whole('需求车数', 'XQCS_QTY'),
  needed('车吨方式', 'VEHICLE_TON_METHOD', 20),
  amount('需求吨数', 'REQUIRE_TON', 10),
  picked('是否货物混装运输', 'IS_MIXED_TRANSPORT', codes.queryYesOrNo, brief),
  picked('是否小规模纳税人', 'IS_SMALL_TAXPAYER', codes.queryYesOrNo, brief),
  picked('是否已在站', 'IS_AT_STATION', codes.IS_AT_STATIONOptions, {
    ...brief,
    // The arrival time is asked for only while the goods are on their way, so any other answer
    // empties it; otherwise a hidden date would still be sent.
    then: request => isOnItsWay(request) || (request.YJ_ETA_TIME = ''),
  }),
  dated('预计到站时间', 'YJ_ETA_TIME', { when: request => request.IS_AT_STATION === '' || isOnItsWay(request) }),
  // The server's names for these two fields are swapped.
  picked('是否电子运单', 'IS_ELECTRONIC_INVOICE', codes.IS_or_No_portOptions, brief),
  picked('是否电子发票', 'IS_ELECTRONIC_WAYBILL', codes.IS_or_No_portOptions, brief),
  picked('是否网银支付', 'IS_ONLINE_PAYMENT', codes.IS_or_No_portOptions, brief),
  picked('付费方式', 'PAYMENT_METHOD', codes.PAYMENT_METHODOptions),
  needed('发货经办人姓名', 'SENDER_OPERATOR_NAME', 20),
  tested('发货经办人身份证', 'SENDER_OPERATOR_ID_CARD', 18, idCard, { hint: '请输入身份证号' }),
  tested(
    '发货经办人手机',
    'SENDER_OPERATOR_PHONE',
    11,
    { passes: isPhoneNumber, message: '手机号格式不正确' },
    { hint: '请输入手机号', keys: 'numeric' },
  ),
  picked('是否怕湿', 'IS_WET', codes.IS_WETOptions, brief),
  picked('是否散堆装', 'IS_BULK', codes.IS_BULKOptions, brief),
  picked('煤炭颗粒度是否≤35mm', 'MTKLD', codes.portIsorNoOptions, brief),
  amount('货物单件重量', 'HWDJ_WEIGHT', 10, { ...optional, unit: '吨' }),
  picked('是否装车日期确定', 'IS_DATE_CONFIRMED', codes.queryYesOrNo, brief),
  textarea('备注', 'TRAIN_REMARK', { max: 500, clean: trim }),
]

/**
 * Governs both when the booking number is asked for and when it is cleared, so the two can't
 * disagree.
 */
const isRailwayBox = (container: Row) => container.XSDM === 'XS01'

/**
 * These keys live in `request.container`, so hooks such as `then` and `when` receive that object
 * and not the whole request.
 */
export const container: Entry[] = [
  whole('集装箱总数', 'TOTAL_CONTAINERS'),
  picked('箱型代码', 'XXDM', codes.XXDMOptions),
  picked('箱属代码', ['XSDM_NAME', 'XSDM'], codes.XSDMOptions, { then: boxes => isRailwayBox(boxes) || (boxes.XQSLH = '') }),
  needed('铁路箱可传预约号', 'XQSLH', 30, { when: isRailwayBox }),
  needed('箱类名称', 'XLMC', 30),
  picked('集装箱类型标志', ['DXBZ_NAME', 'DXBZ'], codes.DXBZOptions, brief),
  typed('站到门物流服务', 'CKDWL', { max: 50 }),
  typed('门到站物流服务', 'CKFWL', { max: 50 }),
]

/**
 * Types 1 and 2 need the taxpayer's details; with another type, or none chosen yet, these entries
 * are not asked for.
 */
const invoiced = { when: ({ INVOICE_TYPE }: Row) => is(INVOICE_TYPE, 1) || is(INVOICE_TYPE, 2) }

export const invoice: Entry[] = [
  picked('发票类型', 'INVOICE_TYPE', codes.INVOICE_TYPEptions, {
    // Only type 0 wipes the details. Switching between 1 and 2 keeps what was typed, and so does
    // type 3.
    then: bill => is(bill.INVOICE_TYPE, 0) && Object.assign(bill, blankTaxpayer()),
  }),
  needed('受票方名称', 'RECEIVER_NAME', 100, invoiced),
  needed('纳税人开户行', 'TAX_BANK_NAME', 100, invoiced),
  needed('纳税人识别号', 'TAX_ID', 30, invoiced),
  needed('纳税人账户', 'TAX_ACCOUNT', 30, invoiced),
  needed('纳税人地址', 'TAX_ADDRESS', 100, invoiced),
  tested('纳税人电话', 'TAX_PHONE', 20, { passes: isPhoneNumber, message: '纳税人电话格式不正确' }, { ...invoiced, keys: 'tel' }),
]

async function fillGoods(row: Row) {
  const chosen = await chooseGoods(GOODS_CHOOSER)
  // Without a choice the row keeps its former goods.
  if (!chosen) return
  row.PARTSNAME_NAME = chosen.PARTSNAME_NAME ?? ''
  // `||` moves on past empty strings as well as missing codes, which `??` would not: with
  // PR_WZ_CODE "" and GOODS_CODESTR6 "A1" the result is "A1". Name and code are set together, so
  // they describe the same goods.
  row.GOODS_CODESTR6 = chosen.PR_WZ_CODE || chosen.GOODS_CODESTR6 || chosen.PARTSNAME_CODE || ''
}

/**
 * Applied to one row of `request.details` at a time; `faultOfRow` puts the row's number before
 * each message.
 */
export const goods: Entry[] = [
  chooser('货物名称', 'PARTSNAME_NAME', fillGoods, { must: true }),
  given('品名编码', 'GOODS_CODESTR6', { hint: '品名编码' }),
  picked('发站', ['FROM_STATION', 'FROM_STATION_CODE'], comps.FROM_STATIONoptions),
  picked('到站', ['TO_STATION', 'TO_STATION_CODE'], comps.FROM_STATIONoptions),
  picked('是否拆箱', ['PR_STRIP_FLAG_NAME', 'PR_STRIP_FLAG'], codes.queryYesOrNo, brief),
  picked('装卸类型', ['PR_UNLOAD_TYPE_NAME', 'PR_UNLOAD_TYPE'], codes.PR_UNLOAD_TYPEOptions),
  dated('预计到达时间', 'ETA_TIME', optional),
  typed('车次号', 'TRAIN_NUMBER', { max: 30 }),
  amount('装载量', 'LOAD_WEIGHT', 10, optional),
  whole('节数', 'SECTION_NUMBER', optional),
  typed('火车客户编号', 'TRAIN_COMPANY_NUMBER', { max: 30 }),
  dated('出站时间', 'OUTBOUND_TIME', optional),
  typed('车头', 'TRAIN_START', { max: 30 }),
  typed('车尾', 'TRAIN_END', { max: 30 }),
  picked('货物包装', ['HW_BZ_NAME', 'HW_BZ'], comps.HW_BZOptions, optional),
  amount('货物价格', 'HW_JG', 12, optional),
  picked('是否社会品名', ['IS_SH_PM_NAME', 'IS_SH_PM'], codes.IS_or_No_portOptions, { ...brief, ...optional }),
]
