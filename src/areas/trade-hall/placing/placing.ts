/** The record that places an order, and the question about its deposit. */
import { accAdd, accDiv, accMul, number } from '@/format'
import type { Row } from '@/format/row'
import { isReceipt, sideOf } from '../listing'

/** The server's preview of an order: the side, the goods, the sums and the counterpart. */
export interface Preview extends Row {
  goodsList: Row[]
  sum: Row
}
export interface Services {
  /** Whether the platform shall carry and handle the goods: "1" or "0". */
  wanted: string
  logistics: number
  port: number
  remark: string
}

export function previewOf(data: Row | undefined): Preview {
  const goodsList: Row[] = Array.isArray(data?.goodsList) ? data.goodsList : []
  const sum = { ...data?.sum }
  // Warehouse receipts are sold for their amounts.
  if (goodsList[0] && isReceipt(goodsList[0])) sum.TOTAL_MONEY = accAdd(...goodsList.map(row => row.HANG_AMOUT))
  return { ...data, goodsList, sum }
}

export const isServed = (preview: Preview, { wanted }: Services) =>
  sideOf(preview) === 'buying' && !!preview.goodsList[0] && !isReceipt(preview.goodsList[0]) && wanted === '1'

const isFixed = ({ DEPOSIT_TYPE }: Row) => Number(DEPOSIT_TYPE) === 2
/** A fixed sum, or a percentage of what these goods cost. */
function depositOf(row: Row) {
  if (isFixed(row)) return row.DEPOSIT
  const cost = isReceipt(row) ? row.HANG_AMOUT : accMul(row.GOODS_INPRICE, row.GOODS_WEIGHT)
  return accDiv(accMul(row.DEPOSIT, cost), 100)
}

export function depositQuestion({ goodsList, DATA_SOURCE }: Preview): string | undefined {
  const due = goodsList.filter(row => Number(row.DEPOSIT_DIRECTION) === 1)
  if (!due.length || Number(DATA_SOURCE) !== 2) return
  // A single fixed sum is written as the server sent it.
  const amount = due.length === 1 && isFixed(due[0]!) ? (due[0]!.DEPOSIT ?? '0.00') : number(accAdd(...due.map(depositOf)))
  return `本订单将自动缴纳保证金${amount}元，是否提交订单？`
}

/** The amounts on the page and in the deposit's question, as the user reads them. */
const figures = (preview: Preview) => [
  // The server lists the goods in any order.
  ...preview.goodsList.map(row => `${row.GOODS_BILLCODE} ${number(isReceipt(row) ? row.HANG_AMOUT : row.GOODS_INPRICE)}`).sort(),
  number(preview.sum.TOTAL_MONEY),
  depositQuestion(preview),
]
/** The listing may have been changed since the user saw it. */
export const costsTheSame = (one: Preview, other: Preview) => String(figures(one)) === String(figures(other))

export function orderRecord(preview: Preview, orderType: unknown, services: Services, route?: Row): Row {
  const buying = sideOf(preview) === 'buying'
  const fromCart = orderType === 'SHOPPING_CAR'
  const served = isServed(preview, services)
  return {
    IS_INCREMENT_SERVICE: served ? 1 : buying ? 0 : '',
    LOGISTICS_SERVICE_FALG: 1,
    ORDER_TYPE: fromCart ? 'shoppingCar' : 'purchaseTo',
    BUSINESS_TYPE: 1,
    RMKINFO: services.remark,
    ORDER_TRIAGE: buying ? 1 : 0,
    CONTACTS_ADDR: served && !services.logistics ? '' : route?.DD_TYPE_DESTINATIONSTR,
    GOODS_INFOS: preview.goodsList.map(({ GOODS_BILLCODE, GOODS_WEIGHT }) => ({ GOODS_BILLCODE, AMOUNT: GOODS_WEIGHT })),
    shoppingIds: fromCart ? preview.goodsList.map(row => row.MID) : [],
    ...(served && {
      IS_LOGISTICS_SERVICE: services.logistics,
      ARRIVE_DATE: '',
      IS_PORT_OPERATION: services.port,
      LOG_REMARK: services.remark,
    }),
  }
}
