/** The form of a logistics order: its fields, what it checks and what it sends. */
import { reactive } from 'vue'
import { hasFigure, is } from '@/checks'
import { blanks } from '@/format'
import { codes, comps } from '@/protocol/lists'
import { user } from '@/session'
import { goodsWithGrade } from '@/shared/logistics/goods'
import { date, fieldCheck, isField, pick, text, type Check, type Field, type Line, type Row } from '@/ui'
import { BOTH_ENDS, cargoFields, fieldsOfEnd, figureIn, isBoxed, portService, regionKeys, typeByTerms, type End } from '../transport'
import { CONTAINER_WEIGHTS } from './orderLines'
import { ORDER_GOODS } from './paths'

/**
 * The end types a star can follow: address, port and station. Any other value, including an empty
 * one, never reaches `starred`.
 */
const TYPES = ['地址', '港口', '站点']
/** No terms lead from a port to a station or back. */
const TERMS = ['门到门', '门到港', '港到门', '港到港', '门到站', '站到门', '站到站']

/** All fields of origin and destination are always shown. The stars mark the fields of each end's last valid type. */
export function useEnds() {
  // Both ends begin as an address, so a blank order already stars region and street. Each call of
  // `useEnds` makes its own state.
  const starred = reactive<Record<End, string>>({ DISPATCH: '地址', RECEIPT: '地址' })

  function followTypes(order: Row) {
    // An unknown or empty type leaves the star where it was: when 港口 is cleared to '', the port
    // stays starred.
    for (const end of BOTH_ENDS) if (TYPES.includes(order[`${end}_TYPE`])) starred[end] = order[`${end}_TYPE`]
  }
  function followTerms(order: Row, options?: { stored: boolean }) {
    // The types must be derived before `followTypes` reads them, or the stars would lag one choice
    // behind. Terms outside TERMS, such as 港到站, leave both types as they are, and the stars then
    // follow whatever types the order already has.
    if (TERMS.includes(order.BUSINESS_TERMS_STR)) typeByTerms(order, order.BUSINESS_TERMS_STR, options)
    followTypes(order)
  }
  function fields(end: End): Field[] {
    const { type, region, street, port, station, people } = fieldsOfEnd(end, `${end}_FULL_ADDRESS`)
    // Returns a function, not a boolean, because the fields are built once while `starred` goes on
    // changing. A plain comparison would freeze the star at the type held when `fields` ran.
    const starFor = (wanted: string) => () => starred[end] === wanted
    return [
      { ...type, then: followTypes },
      { ...region, must: starFor('地址') },
      { ...street, must: starFor('地址') },
      { ...port, must: starFor('港口'), hint: '请选择港口名称' },
      { ...station, must: starFor('站点'), hint: '请选择站点名称' },
      ...people,
    ]
  }
  return { fields, followTerms }
}

/**
 * Shared by the order's goods section and the container form, since both keep these values under
 * the same keys. 箱属 isn't shared: an order keeps it in CARGO_SOURCE, a container in
 * CONTAINER_SOURCE.
 */
const boxType = pick('箱型', 'CONTAINER_TYPE', codes.queryContainerType)
const boxClass = pick('箱类', ['CONTAINER_CLASS_STR', 'CONTAINER_CLASS'], codes.queryContainerClass)
const boxUsage = pick('集装箱用途', ['CONTAINER_USAGESTR', 'CONTAINER_USAGE'], codes.queryContainerUsage)

/**
 * Takes the result of `useEnds` instead of calling it, so that the terms picker and the fields of
 * both ends work on the same stars.
 */
export const sectionsWith = (ends: ReturnType<typeof useEnds>): Record<string, Line[]> => ({
  订单信息: [
    date('下单日期', 'CREATE_DATE', { must: true }),
    pick('业务类型', 'BUSINESS_TYPE', codes.queryBusinessType, { must: true }),
    pick('业务条款', ['BUSINESS_TERMS_STR', 'BUSINESS_TERMS'], codes.queryBusinessTerms, {
      must: true,
      // Passes the order alone. The picker also hands over the chosen entry, which `followTerms`
      // would otherwise take for its options. Without `stored`, a fresh choice may replace types
      // that are already set.
      then: order => ends.followTerms(order),
    }),
    pick('作业类型', ['WORK_TYPE_STR', 'WORK_TYPE'], codes.queryWorkType),
    pick('业务员', ['EMPLOYEE_NAME', 'EMPLOYEE_CODE'], comps.queryEmployee),
    { label: '制单人', value: 'OPERATOR_NAME' },
    { label: '客户名称', value: 'CUSTOMER_NAME' },
    text('联系人', 'COMPANY_NAME'),
    text('联系电话', 'COMPANY_PHONE', { keys: 'tel' }),
  ],
  发运信息: ends.fields('DISPATCH'),
  收货信息: ends.fields('RECEIPT'),
  货物信息: [
    boxType,
    pick('箱属', ['CARGO_SOURCE_STR', 'CARGO_SOURCE'], codes.queryCargoSource),
    boxClass,
    boxUsage,
    text('箱量', 'CONTAINER_QUANTITY', { keys: 'numeric' }),
    ...cargoFields(ORDER_GOODS, { details: true }),
    text('数量', 'GOODS_WEIGHT', { must: true, keys: 'decimal' }),
    pick('数量单位', 'PARTSNAME_NUMUNIT', codes.queryPartsnameNumUnit, { must: true }),
    text('合理货损率(‰)', 'REASONABLE_LOSS_RATE', { keys: 'decimal', hint: '请输入合理货损率' }),
    text('其他货物名称', 'OTHER_CARGO_NAME'),
    text('预估总价', 'ESTIMATED_AMOUNT', { keys: 'decimal' }),
  ],
  收发货要求: [
    date('预计发运日期', 'EX_DELIVERY_DATE', { must: true }),
    date('期望送达日期', 'EX_COMPLETE_DATE'),
    text('比价单号', 'COMPARE_BILLCODE'),
  ],
  增值服务: [portService('', { noBlank: true })],
})

export const containerFields: Field[] = [
  text('集装箱号', 'CONTAINER_NO'),
  pick('货品名称', 'PARTSNAME_NAME', goodsWithGrade, {
    // The defaults blank what the chosen goods lack, so nothing of the previous goods stays
    // behind. Goods with just a PARTSNAME_NAME set PNTREE_NAME and GOODSCODE_CODE to ''. The
    // goods' PR_WZ_CODE is kept under another key, GOODSCODE_CODE.
    then: (box, { PARTSNAME_NAME = '', PNTREE_NAME = '', PR_WZ_CODE = '' }) =>
      Object.assign(box, { PARTSNAME_NAME, PNTREE_NAME, GOODSCODE_CODE: PR_WZ_CODE }),
  }),
  boxType,
  boxClass,
  pick('箱属', ['CONTAINER_SOURCE_STR', 'CONTAINER_SOURCE'], codes.queryCargoSource),
  boxUsage,
  ...Object.entries(CONTAINER_WEIGHTS).map(([label, key]) => text(label, key, { keys: 'decimal' })),
]

/**
 * Collects the keys a form fills: the one a line shows and, for a field with a code, that one too.
 * 箱类 gives CONTAINER_CLASS_STR and CONTAINER_CLASS. Empty strings are dropped so that they don't
 * become keys.
 */
const keysOf = (all: Line[]) => all.flatMap(line => [String(line.value), (isField(line) && line.code) || '']).filter(Boolean)

/**
 * GOODSCODE_CODE has no field of its own but is set with the goods, so it is added by hand.
 * CONTAINER_USAGESTR is left out and stays absent until a usage is chosen; `containerLines` falls
 * back to CONTAINER_USAGE meanwhile.
 */
export const newContainer = () => blanks([...keysOf(containerFields).filter(key => key !== 'CONTAINER_USAGESTR'), 'GOODSCODE_CODE'])

/**
 * Pairs each region key with its code, as COMPLETE_PROVINCE with COMPLETE_PROVINCE_CODE, for both
 * ends.
 */
const REGIONS = BOTH_ENDS.flatMap(regionKeys).flatMap(key => [key, `${key}_CODE`])
const UNSHOWN = `CREATE_ID COMPANY_CODE NET_WEIGHT GROSS_WEIGHT VOLUME
  GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME GOODS_SPEC1 GOODS_SPEC2 GOODS_SPEC3 GOODS_SPEC4`

/** A new order is sent with every key, filled or not. */
export function newOrder(shown: Line[]): Row {
  // The session's names are written after the blanks because CUSTOMER_NAME and OPERATOR_NAME are
  // also shown lines: spread later, the blanks would erase them.
  const { memberName, memberCode, userName, userId } = user()
  return {
    ...blanks([...keysOf(shown), ...REGIONS]),
    ...blanks(UNSHOWN),
    CUSTOMER_NAME: memberName,
    CUSTOMER_CODE: memberCode,
    OPERATOR_NAME: userName,
    OPERATOR_CODE: userId,
    NEED_PORT_SERVICE: 0,
    RENTAL_CONTAINER: 0,
    portList: [],
    containerList: [],
  }
}

/** Addresses, ports and stations are validated only by the server, even when starred. */
export const checks: Check[] = [
  ['CREATE_DATE', '请选择下单日期'],
  ['BUSINESS_TYPE', '请选择业务类型'],
  ['BUSINESS_TERMS', '请选择业务条款'],
  ['CUSTOMER_NAME', '客户名称不能为空'],
  ['DISPATCH_TYPE', '请选择发运类型'],
  ['CONSIGNOR', '请选择发货人'],
  ['CONSIGNOR_PHONE', '请填写发货联系电话'],
  ['CONSIGNEE', '请选择收货人'],
  ['CONSIGNEE_PHONE', '请填写收货联系电话'],
  ['CARGO_NAME', '请填写货物名称'],
  ['CARGO_CATEGORY', '请填写货物大类'],
  ['CARGO_CODE', '请填写货物编码'],
  fieldCheck('GOODS_WEIGHT', weight => !weight || !hasFigure(weight), '请填写数量'),
  ['PARTSNAME_NUMUNIT', '请选择数量单位'],
  ['EX_DELIVERY_DATE', '请选择预计发运日期'],
  figureIn('CONTAINER_QUANTITY', '箱量'),
]

/** An existing order also sends its rows under the names they were loaded with: gangkouList and jizhuangList. */
export const orderRecord = (order: Row): Row => ({
  ...order,
  ...(order.CREATE_BILLCODE && { gangkouList: order.portList, jizhuangList: order.containerList }),
  CREATE_ORDER_TYPE: is(order.NEED_PORT_SERVICE, 1) ? '一单制' : '非一单制',
  DD_TYPE_LOADING: isBoxed(order) ? '集装箱' : '散货',
})
