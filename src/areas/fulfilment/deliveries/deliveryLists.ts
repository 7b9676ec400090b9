/** What tells the five lists of deliveries apart: applied for, announced, sent as each side sees it, arrived. */
import { h } from 'vue'
import { is } from '@/checks'
import { amountFormat, exact, formatTimeYMD, type Tone } from '@/format'
import { open, type PagePath } from '@/navigation'
import { codes } from '@/protocol/lists'
import { seller, transactionSynergy as buyer } from '@/protocol/trade'
import { user } from '@/session'
import { dates, like, pick, text, type Action, type Field, type Format, type Line, type Operation, type Row } from '@/ui'
import { showPapers, weighed } from '@/shared/trade'
import { filedAs } from './papers'
import { dealTone } from '../tones'

/**
 * What one list needs in order to be asked for, filtered and drawn. `query` is a function, so its
 * values are made when it is called. It has to hold the `_KEY_IS_LIKE_` mark for the search key
 * and for each text filter, which the test checks. `state` names the field with the words and
 * derives the tone from the row. A list without states, goods or actions leaves those members out,
 * as `arrivals` does with `state` and `actions`.
 */
export interface DeliveryList {
  ask: Operation
  query: () => Row
  search: [key: string, hint: string]
  filters: Field[]
  highlightOn?: string[]
  head: string
  state?: { words: string; tone: (row: Row) => Tone | undefined }
  lines: Line[]
  /** The lines shown for each of a delivery's goods. */
  goods?: Line[]
  foot?: string
  /** `reload` reloads the list. */
  actions?: (reload: () => unknown) => Action[]
}

/**
 * Any STATUS other than 1 is shown as waiting. The `received` list uses the same test for its
 * confirm action and for the state of its goods, so a change to the code has to be made in both
 * places.
 */
const signTone = ({ STATUS }: Row): Tone => (is(STATUS, 1) ? 'done' : 'waiting')
const signed = { words: 'STATUSSTR', tone: signTone }
const sent: Format = weight => (exact(weight).eq(0) ? '' : amountFormat(weight))
/** At most two lines; the detail shows them whole. */
const shortened: Format = words => h('span', { class: 'shortened' }, words)

/**
 * These two are shared by `received`, `sent` and `arrivals`. Here 合同号 reads the OTHERCODE field
 * and 对方合同号 the BILLCODE field, while `applications` and `notices` pair the labels with their
 * CONTRACT_ fields the other way round. Don't swap one set for the other.
 */
const own: Line = { label: '合同号', value: 'SCONTRACT_OTHERCODE' }
const others: Line = { label: '对方合同号', value: 'SCONTRACT_BILLCODE' }
const kindOf: Line[] = [
  { label: '型号', value: 'GOODS_MATERIAL' },
  { label: '规格', value: 'GOODS_SPEC' },
]
/**
 * The weight of one goods line within a delivery. The big figure at the top of a card has its own
 * entry with another format, even where the field has the same name.
 */
const moved: Line = { label: '发货量', value: 'GOODS_WEIGHT', as: weighed }

/**
 * A function and not a constant, because `user()` has to be read when the query is made; a
 * constant would keep whatever the session held when this module loaded.
 */
const ofMember = () => ({ MEMBER_CODE: user().memberCode })
/**
 * The `query` callback turns the tapped row into the page's parameters, so each list decides
 * whether to pass the whole row or just a code.
 */
const detail = (path: PagePath, query: (row: Row) => Row): Action => ({ text: '查看详情', run: row => open(path, query(row)) })
/**
 * `side` says whose papers are meant: 0 for the buyer, 1 for the seller. `filedAs` uses it just
 * for "ZFTD" numbers and otherwise files under an empty side.
 */
const papers = (side: 0 | 1, reload: () => unknown): Action => ({
  text: '附件',
  // The row's number decides the bill type: "ZFTD26050001" with side 0 is filed as BT1148, side 0.
  // `reload` is handed on to `showPapers`.
  run: ({ BUS_BILLCODE }) => showPapers(filedAs(BUS_BILLCODE, side), reload),
})

/**
 * `satisfies` checks each entry against `DeliveryList` but keeps the exact keys and the narrower
 * type of each entry. An optional member that an entry leaves out is therefore unknown on that
 * entry's type, and code that walks over all lists may have to widen them first. The keys are the
 * values that the routes pass as `which`, so renaming one means changing its route too.
 */
export const lists = {
  applications: {
    ask: buyer.getBuyerGoodsSentApplyPage,
    // The search key plus the keys of both text filters. The status pick is left out, since it
    // isn't searched by a part of its text.
    query: () => like('APPLY_BILLCODE', 'ORDER_BILLCODE', 'CONTRACT_BILLCODE'),
    search: ['APPLY_BILLCODE', '请输入申请单号'],
    filters: [
      text('订单编号', 'ORDER_BILLCODE'),
      text('合同号', 'CONTRACT_BILLCODE'),
      pick('处理状态', ['DEAL_STATUS_NAME', 'DEAL_STATUS'], codes.payNoticeStatus),
    ],
    head: 'APPLY_BILLCODE',
    state: { words: 'DEAL_STATUS_NAME', tone: dealTone('DEAL_STATUS') },
    lines: [
      { label: '提货重量', value: 'GOODS_WEIGHT', as: amountFormat, big: true },
      { label: '订单号', value: 'ORDER_BILLCODE' },
      { label: '合同号', value: 'CONTRACT_BILLCODE' },
      { label: '对方合同号', value: 'CONTRACT_OTHERCODE' },
      { label: '供应方', value: 'SUPPLIER_NAME' },
      { label: '提货时间', value: 'DATA_SYSTEMDATE' },
      { label: '处理说明', value: 'DEAL_REASON', as: shortened, empty: '-' },
      { label: '备注', value: 'REMARK', as: shortened, empty: '-' },
    ],
    foot: 'DATA_SYSTEMDATE',
    // The whole row goes along as `data`, unlike in `notices`, which passes a code.
    actions: () => [detail('/pages/apps/buyerDelivery/deliveryDetail', data => ({ data }))],
  },
  notices: {
    ask: seller.getSellerDeliveryNoticeInfoList,
    // Five keys: the search key and the four text filters. The status and the delivery date are
    // not matched by a part, so they stay out.
    query: () => like('DELIVERY_BILLCODE', 'ORDER_BILLCODE', 'CONTRACT_BILLCODE', 'START_FULL_ADDR', 'END_FULL_ADDR'),
    search: ['DELIVERY_BILLCODE', '请输入发货单号'],
    filters: [
      text('订单编号', 'ORDER_BILLCODE'),
      text('合同号', 'CONTRACT_BILLCODE'),
      text('发货地址', 'START_FULL_ADDR'),
      text('收货地址', 'END_FULL_ADDR'),
      pick('处理状态', ['PROCESS_STATUS_NAME', 'PROCESS_STATUS'], codes.prosStatus),
      dates('发货日期', 'DELIVERY_DATE'),
    ],
    highlightOn: ['ORDER_BILLCODE', 'CONTRACT_BILLCODE', 'PROCESS_STATUS', '_DELIVERY_DATE_DATE_START_', '_DELIVERY_DATE_DATE_END_'],
    head: 'DELIVERY_BILLCODE',
    state: { words: 'PROCESS_STATUS_NAME', tone: ({ PROCESS_STATUS }) => (is(PROCESS_STATUS, 10) ? 'done' : 'waiting') },
    lines: [
      { label: '发货数量', value: 'DELIVERY_WEIGH', as: amountFormat, big: true },
      { label: '订单号', value: 'ORDER_BILLCODE' },
      { label: '采购方', value: 'CUSTOMER_NAME' },
      { label: '合同号', value: 'CONTRACT_BILLCODE' },
      { label: '对方合同号', value: 'CONTRACT_OTHERCODE' },
      { label: '发货地址', value: 'START_FULL_ADDR' },
      { label: '收货地址', value: 'END_FULL_ADDR' },
    ],
    foot: 'DELIVERY_DATE',
    // Just the number goes along, as `code`. Both detail routes load the same component and differ
    // in `side`, so the shape of these parameters has to fit the side of the path.
    actions: () => [detail('/pages/apps/sellerDelivery/deliveryDetail', ({ DELIVERY_BILLCODE }) => ({ code: DELIVERY_BILLCODE }))],
  },
  received: {
    ask: buyer.getBuyerDeliveryInfoList,
    // The member code is added to what the user filters by. It is read anew with each call,
    // through `ofMember`.
    query: () => ({ ...ofMember(), ...like('ORDER_BILLCODE', 'SUPPLIER_NAME', 'BUS_BILLCODE') }),
    search: ['ORDER_BILLCODE', '请输入订单号'],
    filters: [text('发货单号', 'BUS_BILLCODE'), dates('发货时间', 'CONSIGN_DATE')],
    head: 'ORDER_BILLCODE',
    state: signed,
    lines: [
      { label: '发货量', value: 'GOODS_WEIGHTZB', as: sent, big: true },
      { label: '签收量', value: 'DELIVERY_WEIGHT', as: amountFormat, big: true },
      own,
      others,
      { label: '发货单号', value: 'BUS_BILLCODE' },
    ],
    goods: [
      ...kindOf,
      { label: '状态', value: 'STATUSSTR', as: (words, row) => h('span', { class: ['state', signTone(row)] }, words), empty: '' },
      moved,
      { label: '签收量', value: 'DELIVERY_WEIGHT', as: weighed },
      { label: '签收时间', value: 'DELIVERY_DATE', as: formatTimeYMD },
    ],
    foot: 'BUS_DATE',
    actions: reload => [
      {
        text: '签收确认',
        // Offered until STATUS is 1, the same condition under which `signTone` still says waiting.
        // The papers action has no such condition and stays after signing.
        when: row => !is(row.STATUS, 1),
        run: data => open('/pages/apps/buyerDelivery/confirmDelivery', { data }),
      },
      papers(0, reload),
    ],
  },
  sent: {
    ask: seller.getSellerDeliveryManageInfoList,
    // BUS_BILLCODE is here for the text filter 发货单号, ORDER_BILLCODE for the search box.
    query: () => ({ ...ofMember(), ...like('ORDER_BILLCODE', 'BUS_BILLCODE') }),
    search: ['ORDER_BILLCODE', '请输入订单号'],
    filters: [text('发货单号', 'BUS_BILLCODE'), dates('发货时间', 'BUS_DATE')],
    head: 'ORDER_BILLCODE',
    state: signed,
    lines: [
      { label: '发货量', value: 'GOODS_WEIGHT', as: sent, big: true },
      { label: '发货单号', value: 'BUS_BILLCODE' },
      own,
      others,
      { label: '发货日期', value: 'BUS_DATE', as: formatTimeYMD, empty: '' },
    ],
    goods: [...kindOf, moved],
    // Side 1 keeps the seller's papers of a "ZFTD" bill apart from those that the buyer files from
    // `received` with side 0.
    actions: reload => [papers(1, reload)],
  },
  arrivals: {
    ask: seller.getSellerArrivePage,
    // CUSTOMER_NAME and BUS_BILLCODE serve the two text filters; the range of ENTER_DATE comes
    // from its own field.
    query: () => ({ ...ofMember(), ...like('ORDER_BILLCODE', 'CUSTOMER_NAME', 'BUS_BILLCODE') }),
    search: ['ORDER_BILLCODE', '请输入订单号'],
    filters: [
      text('采购方', 'CUSTOMER_NAME'),
      text('到货单号', 'BUS_BILLCODE', { hint: '请输入发货单号' }),
      dates('到货日期', 'ENTER_DATE'),
    ],
    head: 'ORDER_BILLCODE',
    lines: [
      { label: '到货量', value: 'GOODS_WEIGHT', as: amountFormat, big: true },
      own,
      others,
      { label: '到货单号', value: 'BUS_BILLCODE' },
      { label: '到货日期', value: 'ENTER_DATE', as: formatTimeYMD },
      { label: '入库单号', value: 'ENTER_BILLCODE' },
      { label: '采购方', value: 'CUSTOMER_NAME' },
      { label: '仓库', value: 'WAREHOUSE_NAME_1' },
      { label: '备注', value: 'ENTER_REMARK' },
    ],
    goods: [...kindOf, moved],
  },
} satisfies Record<string, DeliveryList>
