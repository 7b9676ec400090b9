/** The fields of the contract change form. */
import { codes, comps } from '@/protocol/lists'
import { goodsNames } from '@/shared/logistics/goods'
import { blankWhenEmpty, date, folded, isField, pick, radio, type Field, type Line, type Row } from '@/ui'
import { asSent } from './contract'
import {
  boxes,
  consignee,
  employee,
  feeName,
  must,
  powerCuts,
  priceList,
  prices,
  route,
  settleType,
  ship,
  taxRate,
  taxes,
  term,
  typed,
  worth,
  yesOrNo,
} from './fields'
import { YES_NO } from './words'

/**
 * Plain objects with a label and a value are only shown, while `typed`, `pick`, `date` and `radio`
 * make inputs. A pair such as ORG_NAME and ORG_CODE ties one choice to two keys of the record, so
 * both must stay in step. A change count that is missing shows as 0.
 */
export const basics = [
  { label: '变更单号', value: 'CHANGE_CODE' },
  { label: '物流合同号', value: 'CONTRACT_BILLCODE' },
  date('变更日期', 'CHANGE_DATE', { must: true, hint: '请选择日期' }),
  { label: '变更次数', value: 'CHANGE_NUM', empty: '0' },
  typed('签约地点', 'CONTRACT_SIGNINGAT'),
  ...term,
  ...folded(
    pick('结算方式', 'DD_TYPE_SETTLEMENT', codes.typeSettlement, must),
    { label: '结算单位', value: 'DATAS_BALCORPNAME' },
    pick('货物名称', 'PARTSNAME_NAME', goodsNames),
    { label: '物流订单号', value: 'LOGISTIC_BILLCODE' },
    { label: '订单编号', value: 'CREATE_BILLCODE' },
    settleType,
    pick('业务机构', ['ORG_NAME', 'ORG_CODE'], comps.queryOrg, must),
    pick('业务部门', ['DEPT_NAME', 'DEPT_CODE'], comps.queryDept, must),
    employee,
    typed('变更说明', 'CHANGE_REMARK', must),
    typed('主表备注', 'CONTRACT_REMARK'),
    typed('支付比例%', 'PAYMENT_RATE', must),
    { label: '制单人', value: 'OPERATOR_NAME' },
    yesOrNo('是否内部合同', 'IS_INTERNAL_CONTRACT', must),
    pick('运输方式', ['TRANSPORT_METHODSTR', 'TRANSPORT_METHOD'], codes.transportMethod, must),
    yesOrNo('是否制式合同', 'IS_STANDARD', must),
    yesOrNo('是否包交合同', 'IS_BAOJIAO', must),
    ...consignee,
    typed('批次号', 'CONTRACT_BATCH', must),
    typed('框架合同号', 'FRAME_CONTRACT'),
    radio('是否网络货运', 'IS_INTERNET_FREIGHTSTR', YES_NO, { noBlank: true }),
    pick('业务模式', 'BUSINESS_TYPE', codes.queryBusinessType, must),
    { label: '数据来源', value: 'DATA_SOURCE' },
  ),
]

/**
 * None of the four is passed `must`, so a change can be saved without contacts.
 */
export const contacts = [
  typed('甲方联系人', 'PARTY_A_NAME'),
  typed('甲方联系方式', 'PARTY_A_PHONE'),
  typed('乙方联系人', 'PARTY_B_NAME'),
  typed('乙方联系方式', 'PARTY_B_PHONE'),
]
export const waterCarrier = [...powerCuts, typed('货损赔偿（倍）', 'GOODS_PUNISH')]

/**
 * The order here is the order on screen, which is why the groups are wrapped piece by piece
 * instead of once. `asSent` shows '-' for a missing price, but only on lines whose `as` is
 * `freightYuan` itself; a line with another formatter passes through unchanged. `priceList` and
 * `boxes` are spread as they are.
 */
const changedLine: (Line | Field)[] = [
  { label: '明细编号', value: 'CHANGE_BATCH', empty: '' },
  pick('运输方式', 'DD_TYPE_TRANSPORT', codes.transportMethod),
  ...route,
  // A change keeps the line's own tax rate.
  feeName((line, fee) => (line.FEECLASS_NAME = fee.FEECLASS_NAME)),
  { label: '货种名称', value: 'PARTSNAME_NAME' },
  ...folded(
    ...asSent(prices),
    ...blankWhenEmpty([taxRate, ...ship]),
    ...asSent(taxes),
    ...blankWhenEmpty([
      { label: '船舶类型', value: 'SHIP_TYPESTR' },
      { label: '货物单位', value: 'CARGO_WEIGHTUNITSTR' },
      typed('包装方式', 'PACKAGE_METHODSTR'),
      typed('车牌号', 'LICENSE_NUMBER'),
      { label: '物流备案价', value: 'LINE_PRICE' },
    ]),
    ...priceList,
    ...blankWhenEmpty([typed('货物名称', 'GOODS_NAME'), pick('货品价值单位', 'GOODS_UNIT', codes.queryWeightUnit), ...worth]),
    ...boxes,
  ),
]

/** Row 1 (before the change) is read-only and row 2 (after) is editable. Further rows show only the lines that are never editable. */
export const beforeAndAfter = (placeOf: (line: Row) => number) =>
  changedLine.flatMap((each): (Line | Field)[] => {
    // A line that can't be edited is returned once and without a new condition, so it shows for
    // rows at every place.
    if (!isField(each)) return [each]
    // The read-only twin gets just these four properties; the rest, such as a `then`, stays with
    // the editable one. Each field becomes two entries: 运输方式 shows as text at place 0 and as a
    // picker at place 1, and at place 2 neither condition holds. The new `when` follows the
    // spread, so it replaces any that the field had.
    const { label, value, empty, folded } = each
    return [
      { label, value, empty, folded, when: line => placeOf(line) === 0 },
      { ...each, when: line => placeOf(line) === 1 },
    ]
  })
