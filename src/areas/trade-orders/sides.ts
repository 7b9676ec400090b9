/** Where the buyer and the seller of an order differ: what they ask for, under which names their bills come, and which screens they open. */
import type { PagePath } from '@/navigation'
import type { Line } from '@/ui'
import { arrival, banked, delivery, moved, paid, received, signedDelivery } from './lines'
import type { Side } from './steps'

/** Bills that carry goods: the list, the list of their goods, and the number that joins them. */
export interface Moves {
  title: string
  bills: string
  goods: string
  key: string
  lines: Line[]
  each: Line[]
}

interface View {
  asked: Record<string, string>
  partner: Line
  contract: {
    own: string
    theirs: string
    date: string
    /** The rows from which a contract is registered. */
    from: string
    /** What the server calls this side's contract files. */
    files: number
    create: PagePath
    sign: PagePath
  }
  money: { title: string; word: string; bills: string; lines: Line[] }
  deliveries: Moves
  arrivals?: Moves
  settle: PagePath
}

export const sides: Record<Side, View> = {
  buyer: {
    asked: { type: '1', org_logc_code: '', waybill_code: '' },
    partner: { label: '供应单位', value: 'SUPPLIER_NAME' },
    contract: {
      own: 'SCONTRACT_OTHERCODE',
      theirs: 'SCONTRACT_BILLCODE',
      date: 'SCONTRACT_DATE',
      from: 'SALE_ORDER_LIST',
      files: 1,
      create: '/pages/apps/buyerContract/contractCreate',
      sign: '/pages/apps/buyerContract/contractSign',
    },
    money: { title: '付款信息', word: '付款', bills: 'PAYMENT_LIST', lines: paid },
    deliveries: {
      ...{ title: '发货信息', bills: 'DELIVERY_LIST', goods: 'DELIVERY_DETAIL_LIST', key: 'BUS_BILLCODE' },
      ...{ lines: signedDelivery, each: received },
    },
    settle: '/pages/apps/buyerSettle/buyerSettleDetail',
  },
  seller: {
    asked: { type: '2' },
    partner: { label: '采购单位', value: 'CUSTOMER_NAME' },
    contract: {
      own: 'CONTRACT_OTHERCODE',
      theirs: 'GOODS_CONTRACT',
      date: 'CONTRACT_DATE',
      from: 'PUR_ORDER_LIST',
      files: 2,
      create: '/pages/apps/sellerContract/contractCreate',
      sign: '/pages/apps/sellerContract/contractSign',
    },
    money: { title: '收款信息', word: '收款', bills: 'RECEIVE_MONEY_LIST', lines: banked },
    deliveries: { title: '发货信息', bills: 'BUS_LIST', goods: 'BUS_DETAIL_LIST', key: 'BUS_BILLCODE', lines: delivery, each: moved },
    arrivals: { title: '到货信息', bills: 'ENTER_LIST', goods: 'ENTER_DETAIL_LIST', key: 'ENTER_BILLCODE', lines: arrival, each: moved },
    settle: '/pages/apps/sellerSettle/sellSettleDetail',
  },
}
