/** The read-only lines of a logistics order. */
import { number } from '@/format'
import { linesFrom, type Line, type Row } from '@/ui'

/**
 * Maps labels to order keys, in the order in which they are shown. `sectionsOf` puts these lines
 * at the head of the goods section.
 */
export const boxLines = linesFrom({
  箱型: 'CONTAINER_TYPE',
  箱属: 'CARGO_SOURCE_STR',
  箱类: 'CONTAINER_CLASS_STR',
  集装箱用途: 'CONTAINER_USAGESTR',
  箱量: 'CONTAINER_QUANTITY',
})

/** The server supplies the label of origin and destination: address, port or station. */
export const sectionsOf = (order: Row): Record<string, Line[]> => ({
  订单信息: linesFrom({
    订单编号: 'CREATE_BILLCODE',
    下单日期: 'CREATE_DATE',
    业务类型: 'BUSINESS_TYPE',
    业务条款: 'BUSINESS_TERMS_STR',
    作业类型: 'WORK_TYPE_STR',
    物流订单号: 'LOGISTIC_BILLCODE',
    业务员: 'EMPLOYEE_NAME',
    制单人: 'OPERATOR_NAME',
    客户名称: 'CUSTOMER_NAME',
    联系人: 'COMPANY_NAME',
    联系电话: 'COMPANY_PHONE',
  }),
  发运信息: [
    { label: '发运类型', value: 'DISPATCH_TYPE' },
    { label: order.STARTAREA_LABEL ?? '', value: 'DISPATCH_FULL_ADDRESS' },
    ...linesFrom({ 发运详细地址: 'DISPATCH_DETAIL_ADDRESS', 发货人: 'CONSIGNOR', 发货联系电话: 'CONSIGNOR_PHONE' }),
  ],
  收货信息: [
    { label: '收货类型', value: 'RECEIPT_TYPE' },
    { label: order.DESTINAREA_LABEL ?? '', value: 'RECEIPT_FULL_ADDRESS' },
    ...linesFrom({ 收货详细地址: 'RECEIPT_DETAIL_ADDRESS', 收货人: 'CONSIGNEE', 收货联系电话: 'CONSIGNEE_PHONE' }),
  ],
  货物信息: [
    ...boxLines,
    ...linesFrom({
      货物名称: 'CARGO_NAME',
      货物大类: 'CARGO_CATEGORY',
      货物编码: 'CARGO_CODE',
      重量: 'GOODS_WEIGHT',
      是否租箱业务: 'RENTAL_CONTAINER_STR',
    }),
  ],
  收发货要求: linesFrom({ 预计发运日期: 'EX_DELIVERY_DATE' }),
  增值服务: linesFrom({ 是否需要港口服务: 'NEED_PORT_SERVICE_STR' }),
})

/**
 * Feeds both the inputs of `containerFields` and the read-only `containerLines`, so an entry added
 * here appears in both. GOODS_WEIGHT is read from a container's row here, apart from the order's
 * field of the same name.
 */
export const CONTAINER_WEIGHTS = {
  单箱重量: 'CONTAINER_SINGLE_WEIGHT',
  空箱重量: 'CONTAINER_EMPTY_WEIGHT',
  重箱重量: 'CONTAINER_HEAVY_WEIGHT',
  净重: 'GOODS_WEIGHT',
}

/**
 * The weights come from a second `linesFrom` call because `as` applies to a whole call: names and
 * codes must not be formatted as numbers.
 */
export const containerLines: Line[] = [
  ...linesFrom({
    集装箱号: 'CONTAINER_NO',
    货品编码: 'GOODSCODE_CODE',
    箱型: 'CONTAINER_TYPE',
    箱类: 'CONTAINER_CLASS_STR',
    箱属: 'CONTAINER_SOURCE_STR',
    // Shows the code when the name is missing or empty, as in a row from `newContainer`, which
    // starts without CONTAINER_USAGESTR.
    集装箱用途: box => box.CONTAINER_USAGESTR || box.CONTAINER_USAGE,
  }),
  ...linesFrom(CONTAINER_WEIGHTS, { as: weight => number(weight, 6) }),
]
