/** What can be done from an order's detail: its contract, its payment, its deliveries, its settlements. */
import { is, isNull } from '@/checks'
import { cents, exact } from '@/format'
import { open } from '@/navigation'
import { say } from '@/phone/messages'
import { transactionSynergy } from '@/protocol/trade'
import { type Action, type Row } from '@/ui'
import { askedFor } from '@/shared/trade/askedFor'
import { forPayment } from '@/shared/trade/forPayment'
import { confirmContract } from '@/shared/trade'
import { payable, wholeSettlement } from './handedOn'
import { sides } from './sides'
import type { Side } from './steps'

/** The contract actions. Their row is the order, which holds the contract in `contractInfo`. */
export function contractActions(side: Side, reload: () => unknown): Action[] {
  const { from, theirs, create, sign } = sides[side].contract
  const first = (order: Row): Row | undefined => order[from]?.[0]
  const isOpen = (row?: Row) => row && !is(row.IS_CREATE_CONTRACT, 1) && !row.SCONTRACT_BILLCODE && !is(row.TRADE_CRECONT_STATUS, 1)
  const waits = ({ CONTRACT_BILLCODE, contractInfo }: Row, state: number) => CONTRACT_BILLCODE && is(contractInfo?.SEAL_STATE, state)
  return [
    {
      text: '合同登记',
      when: o => !o.CONTRACT_BILLCODE && isOpen(first(o)),
      checks: [[o => first(o)?.[theirs], '该订单已生成合同']],
      run: o => open(create, { data: first(o) }),
    },
    {
      text: '合同确认',
      when: o => waits(o, 2),
      run: o => {
        // For the buyer, the contract's number and type are on the order itself. Without that number, its type isn't the contract's.
        const named = side === 'buyer' && o.SCONTRACT_BILLCODE ? o : o.contractInfo
        return confirmContract({ code: named[theirs], type: named.BILLTYPE_CODE, after: reload })
      },
    },
    {
      text: '合同签章',
      when: o => waits(o, 4) && is(o.contractInfo.DATA_BILLSTATE, 1),
      run: ({ contractInfo: { [theirs]: SCONTRACT_BILLCODE, BILLTYPE_CODE, DEPT_CODE } }) =>
        open(sign, { SCONTRACT_BILLCODE, BILLTYPE_CODE, DEPT_CODE }),
    },
  ]
}

/** Its row is the order's contract. */
export const pay = (order: Row): Action => ({
  text: '付款',
  checks: [
    [c => is(c.DOUBLE_SEAL_FLAG, 0) || is(c.DOUBLE_SEAL_STATE, 0), '合同未签署完成'],
    [c => is(c.DATA_FUNDFLAG, 1), '合同款项已齐，无需再支付！'],
    [c => !isNull(c.DATA_USEMONEY) && cents(c.DATA_USEMONEY).eq(cents(c.DATA_INMONEY)), '合同待款齐确认！'],
  ],
  run: async contract => {
    const register = () => open('/pages/apps/buyerPay/createPay', { data: [forPayment(payable(order))] })
    if (!contract.ORDER_BILLCODE) return register()
    await transactionSynergy.getBuyerPaySign({ ORDER_BILLCODE: contract.ORDER_BILLCODE }, ({ data }) =>
      data ? register() : void setTimeout(() => say('待付款合同已登记完成！'), 600),
    )
  },
})

const rest = ({ GOODS_WEIGHT, REC_APPLY_WEIGHT }: Row) => exact(GOODS_WEIGHT).minus(exact(REC_APPLY_WEIGHT))
/** Offered on the order once both sides have sealed its contract. With payment before delivery (10), it must be paid in full. */
export const applyForDelivery: Action = {
  text: '发货申请',
  when: o => {
    const { DOUBLE_SEAL_FLAG, DATA_GOODSFLAG, CONTRACT_OFF, DD_TYPE_DELIVERY, DATA_FUNDFLAG } =
      (o.CONTRACT_BILLCODE && o.contractInfo) || {}
    const isPaid = !is(DD_TYPE_DELIVERY, 10) || is(DATA_FUNDFLAG, 1)
    return is(DOUBLE_SEAL_FLAG, 1) && !is(DATA_GOODSFLAG, 1) && !is(CONTRACT_OFF, 1) && isPaid && rest(o).gt(0)
  },
  run: order => {
    const { SCONTRACT_OTHERCODE, SCONTRACT_BILLCODE } = order.contractInfo
    const record = askedFor({ ...order, SCONTRACT_OTHERCODE, SCONTRACT_BILLCODE })
    // The application form repeats this request and needs nothing else. With the whole order it wouldn't be known again from 待发货.
    return transactionSynergy.getBuyerInsertDelivery(record, () => open('/pages/apps/buyerDelivery/deliveryAdd', { data: record }))
  },
}

/** For the delivery that is shown, with its goods. */
export const signFor = (shown: () => Row | undefined): Action => ({
  text: '签收确认',
  when: () => shown() && !is(shown()!.STATUS, 1),
  run: () => open('/pages/apps/buyerDelivery/confirmDelivery', { data: shown() }),
})

/** For the settlement that is shown. */
export const confirmSettlement = (side: Side, order: Row): Action => ({
  text: '结算确认',
  when: settlement => !is(settlement.CUSTOMER_CONFIRM, 1),
  run: settlement => open(sides[side].settle, { data: wholeSettlement(order, settlement) }),
})
