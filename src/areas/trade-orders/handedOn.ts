/** Bills of an order as the screens that they are handed to read them. There the parties and numbers stand on the bill itself. */
import { accAdd, completed, listOf } from '@/format'
import { isNull } from '@/checks'
import type { Row } from '@/ui'

/** The order lists a settlement goods by goods, each with the bill's number; only the whole bill can be confirmed. */
export function wholeSettlement(order: Row, { DOTPRICE_BILLCODE, ...shown }: Row): Row {
  const { ORDER_BILLCODE, SUPPLIER_NAME: ORG_NAME, CUSTOMER_NAME: DATAS_BALCORPNAME, contractInfo } = order
  const SCONTRACT_OTHERCODE = contractInfo?.SCONTRACT_OTHERCODE ?? contractInfo?.CONTRACT_OTHERCODE
  const goods = listOf(order.SETTLEMENT_DETAIL_LIST).filter(line => line.DOTPRICE_BILLCODE === DOTPRICE_BILLCODE)
  /** Unknown if it is unknown for any of the goods. */
  const sum = (field: string) => {
    const values = goods.map(line => line[field])
    return values.some(isNull) ? undefined : accAdd(...values)
  }
  return {
    ...completed(shown, { ORG_NAME, DATAS_BALCORPNAME }),
    DOTPRICE_BILLCODE,
    GOODS_WEIGHT: sum('GOODS_WEIGHT'),
    DATA_INMONEY: sum('GOODS_INMONEY'),
    DATA_EXMONEY: sum('GOODS_EXMONEY'),
    callRecords: goods.map(line => completed(line, { ORDER_BILLCODE, SCONTRACT_OTHERCODE, SCONTRACT_BILLCODE: line.GOODS_CONTRACT })),
  }
}

/** The order's contract, to be paid: to whom, and under which numbers. */
export const payable = ({ contractInfo, ORDER_BILLCODE, SUPPLIER_NAME }: Row): Row =>
  completed(contractInfo, { ORDER_BILLCODE, ORG_NAME: SUPPLIER_NAME, BILLCODE: contractInfo.SCONTRACT_BILLCODE })
