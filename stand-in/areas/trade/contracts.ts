/** Trade contracts: registered on an order by one side, answered by the other, sealed by both; their changes go the same way. */
import { fileAt, urlOfFile } from '../../files'
import { urlOf } from '../../host'
import { bare, list, pageOf, step, top, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { townOf, warehouses } from '../../places'
import { kind, refuse, type Meaning, type Row } from '../../records'
import { signingPage } from '../../signing'
import { billsOn, order, wholeOrderNumber } from './trade-hall'

/**
 * Each of these gets a twin ending in STR, 是 or 否, when a row is shown. The contract seeds set
 * them by position in this list, so reordering it changes which seeded contracts carry which flag.
 */
const FLAGS = ['DATA_GOODSFLAG', 'DATA_INVOICEFLAG', 'DATA_FUNDFLAG', 'CONTRACT_OFF']

/** The workflow of contracts and their changes. The side that has acted sees the bill as waiting for the other side. */
const road: Meaning = {
  state: 'SEAL_STATE',
  states: '2:待确认 4:待盖章 6:已拒绝 10:已生效',
  seen: '3:待对方确认 5:待对方盖章',
  dictionary: 'trade/盖章状态',
  steps: [
    [2, 'confirm', 'other', 4],
    [2, 'refuse', 'other', 6],
    [4, 'seal', 'each signed', 10],
  ],
  // States 3 and 5 exist only in this view and are not stored: the steps start from 2 and 4, so a
  // stored 3 or 5 would match none of them. A contract sealed by one company stays at 4; that
  // company sees 5, the other still sees 4. A viewer who isn't the buyer gets the seller's labels.
  shown: ({ SEAL_STATE, parties, by, done, ...row }, me) => ({
    ...(SEAL_STATE === 2 && by === me.company && { SEAL_STATE: 3 }),
    ...(SEAL_STATE === 4 && done.includes(me.company) && { SEAL_STATE: 5 }),
    BIZ_TYPE: parties.buyer === me.company ? '1' : '2',
    BIZ_TYPE_NAMES: parties.buyer === me.company ? '采购' : '销售',
    DOUBLE_SEAL_FLAG: SEAL_STATE === 10 ? 1 : 0,
    ...Object.fromEntries(FLAGS.map(flag => [flag + 'STR', row[flag] ? '是' : '否'])),
  }),
}
const FIELDS = 'ORDER_BILLCODE CREATE_BILLCODE SCONTRACT_OTHERCODE SCONTRACT_DATE GOODS_WEIGHT DATA_INMONEY DD_TYPE_DELIVERY DEPT_CODE'
/**
 * Picks what a contract takes over from its order, for seeds and registered contracts alike. The
 * parties are copied into a new object, so a change to the contract's parties can't reach the
 * order's.
 */
const soldAs = ({ ORDER_BILLCODE, GOODS_WEIGHT, DATA_INMONEY, DD_TYPE_DELIVERY, parties }: Row) => ({
  ORDER_BILLCODE,
  CREATE_BILLCODE: wholeOrderNumber({ ORDER_BILLCODE }),
  GOODS_WEIGHT,
  DATA_INMONEY,
  DD_TYPE_DELIVERY,
  DATA_BILLSTATE: 1,
  parties: { ...parties },
})

const contractPaper = { CONTRACT_NAME: '购销合同.pdf', CONTRACT_PATH: 'sample/购销合同.pdf' }

/** Orders with a contract: all that are done, and some of those under way. */
const sold = () => order.all.filter(({ STATUS, MID }) => STATUS === 5 || (STATUS === 1 && MID % 2))

export const contract = kind('合同', 'SCONTRACT_BILLCODE', 'buyer seller', {
  ...road,
  type: 'DT1005',
  mark: 'HT',
  seeds: 36,
  fields: FIELDS,
  also: 'GOODS_CONTRACT=SCONTRACT_BILLCODE CONTRACT_OTHERCODE=SCONTRACT_OTHERCODE PURCHASE_BILLCODE=ORDER_BILLCODE CONTRACT_DATE=SCONTRACT_DATE',
  // The order at the same index supplies the figures. There must be at least as many sold orders
  // as seeds, because soldAs destructures its argument and throws on undefined.
  more: (i, row) => {
    // The oldest ones are all in effect: there is always something to deliver.
    const SEAL_STATE = i > 25 ? 10 : row.SEAL_STATE
    // SEAL_STATE comes after the spreads, so the state chosen above wins. Flags are set only for
    // contracts in effect: at i = 28, Math.floor(28 / 4) is 7, and 7 % 2 and 7 % 3 are 1 while 7 %
    // 4 and 7 % 5 are not, so the first two flags are 1 and the last two 0.
    return {
      ...contractPaper,
      ...soldAs(sold()[i]!),
      SEAL_STATE,
      by: sold()[i]!.parties[i % 3 ? 'seller' : 'buyer'],
      ...Object.fromEntries(FLAGS.map((flag, at) => [flag, SEAL_STATE === 10 && Math.floor(i / 4) % (at + 2) === 1 ? 1 : 0])),
    }
  },
})

/** An order's contract; one that was refused doesn't count. */
export const contractOn = (sold: Row) => billsOn(contract, sold).find(({ SEAL_STATE }) => SEAL_STATE !== 6)

export const contractChange = kind('合同变更', 'SCONTRACT_BILLCODE', 'buyer seller', {
  ...road,
  type: 'DT1006',
  mark: 'BG',
  seeds: 32,
  fields: FIELDS,
  more: (i, { parties }) => {
    // A change can only refer to a contract in effect between the same buyer and seller. If that
    // pair has none, i % 0 is NaN, the lookup gives undefined, and the optional chaining leaves
    // the old number empty instead of throwing.
    const inEffect = contract.all.filter(
      row => row.SEAL_STATE === 10 && row.parties.buyer === parties.buyer && row.parties.seller === parties.seller,
    )
    return {
      ...contractPaper,
      SCONTRACT_BILLCODEOLD: inEffect[i % inEffect.length]?.SCONTRACT_BILLCODE,
      CHANGE_REMARK: ['单价随市场下调，数量不变。', '交货期延后十天，其余条款按原合同执行。'][i % 2],
    }
  },
})
/**
 * Lets one path serve contracts and their changes. Contract is also the fallback for a number that
 * neither kind knows, so its own lookup deals with that case.
 */
const kindOf = (ask: Row) => (contractChange.find(ask) ? contractChange : contract)

/** The papers of a delivery or settlement. Each company seals its own copy; one of a bill's two papers needs no seal. */
const paper = kind('附件', 'PKID', 'signer', {
  state: 'SEAL_STATE_1',
  states: '4:待盖章 10:已盖章',
  steps: [[4, 'seal', 'signer signed', 10]],
  fields: 'DEPT_CODE',
  shown: ({ SEAL_STATE_1 }) => ({ SEAL_STATE_NAME: { 4: '待盖章', 10: '已盖章' }[SEAL_STATE_1 as number] }),
  seeds: 0,
})
/**
 * Papers come into being when a company first asks for those of a bill; later requests find the
 * same rows. Without a bill number or type nothing is added and the list is empty.
 */
const papers: Operation = ({ BILL_NO, BILL_TYPE_CODE = '' }, me) => {
  // A function rather than a list, because it has to be evaluated again after the loop below has
  // added rows.
  const filed = () => paper.all.filter(row => paper.isParty(row, me) && row.BILL_NO === BILL_NO && row.BILL_TYPE_CODE === BILL_TYPE_CODE)
  if (!filed().length && BILL_NO && BILL_TYPE_CODE)
    for (const name of ['签收单', '质检报告']) {
      // The returned row is the stored one, so setting its state here lasts. State 0 has no step
      // leading out of it and no name in shown, which is how the quality report stays out of
      // sealing.
      const added = paper.add({ BILL_NO, BILL_TYPE_CODE, FILE_NAME: `${name}.pdf`, URL: `sample/${name}.pdf` }, me)
      if (name === '质检报告') added.SEAL_STATE_1 = 0
    }
  return filed().map(row => paper.show(row, me))
}

/** Orders under way whose contract is missing, was refused, or still waits for the other side's answer. */
export function awaitingContract(me: User): Row[] {
  const now = order.all.filter(row => order.isParty(row, me) && row.STATUS === 1)
  return now.flatMap(row => {
    const made = contractOn(row)
    // Only state 2 keeps an order with a contract in this list. A refused contract is skipped by
    // contractOn, so its order counts as having none: IS_CREATE_CONTRACT is 0 again and a new
    // contract can be registered.
    if (made && made.SEAL_STATE !== 2) return []
    const day = row.DATA_SYSTEMDATE.slice(0, 10)
    return {
      ...order.show(row, me),
      CREATE_BILLCODE: wholeOrderNumber(row),
      IS_CREATE_CONTRACT: made ? 1 : 0,
      TRADE_SCONTRACT_BILLCODE: made?.SCONTRACT_OTHERCODE ?? '',
      TRADE_GOODS_CONTRACT: made?.SCONTRACT_OTHERCODE ?? '',
      SCONTRACT_BILLCODE: made?.SCONTRACT_BILLCODE ?? '',
      GOODS_CONTRACT: made?.SCONTRACT_BILLCODE ?? '',
      SIGN_PLACE: townOf(row.COMPLETE_PROVINCE, row.COMPLETE_CITY),
      SALE_DATE: day,
      PURCHASE_DATE: day,
      TYPE: row.parties.buyer === me.company ? 1 : 2,
    }
  })
}
/**
 * The type is the TYPE that awaitingContract gives each row from the viewer's side: 1 where the
 * viewer buys, 2 otherwise.
 */
const pending =
  (type: number): Operation =>
  (ask, me) => {
    const rows = awaitingContract(me).filter(({ TYPE }) => TYPE === type)
    return top(pageOf(ask, me, rows))
  }

/**
 * The placeholders go out as plain text; nothing here fills them in. Keep the single quotes: in a
 * backtick string JavaScript would evaluate the ${…} parts itself.
 */
const TERMS = [
  '一、标的：#{SUM_PARTSNAME_NAME}，数量#{GOODS_WEIGHT}吨，单价#{DETAIL_GOODS_INPRICE}元/吨，合计${#{SUM_GOODS_WEIGHT}*#{SUM_GOODS_INPRICE}}元。',
  '二、交货地点：#{WAREHOUSE_NAME}（#{WAREHOUSE_ADDR}）。\n三、数量以到港过磅为准。',
  '四、本合同自${qUtil.formatDate("#{DATA_SYSTEMDATE}")}起生效。',
]
const terms: Operation = (ask, me) => {
  const bill = order.show(order.read({ ORDER_BILLCODE: ask.ORDER_BILLCODE }, me), me)
  // Detail holds the order's first line only, and the warehouse is the first of the list, whatever
  // the order says.
  const orderTotal = { ...bill, WAREHOUSE_CODE: warehouses[0]!.code, detail: bill.callRecords[0] }
  return top({ list: TERMS.map(TERMSETTING_CONTENT => ({ TERMSETTING_CONTENT })), orderTotal })
}
const form: Operation = ({ ORDER_BILLCODE }) =>
  top({
    CONTFILE_SOURCE_LIST: [
      { code: '1', value: '上传文件' },
      { code: '2', value: '合同模板' },
    ],
    contractList: [{ BILLTYPE_PRINT_NAME: '煤炭购销合同' }, { BILLTYPE_PRINT_NAME: '钢材购销合同' }],
    searchArgs: { SALE_BILLCODE: ORDER_BILLCODE, BILLTYPE_CODE: 'DT1005' },
    reportInfo: { REPORT_ID: 'R01' },
    ...contractPaper,
  })
/**
 * The loose comparison catches null and undefined alike, while an empty list passes.
 */
const storeTerms: Operation = ({ rows }) => {
  if (rows == null) refuse('合同条款不能为空')
}

/** A contract's key is the number that its creator typed. */
const register: Operation = ({ SALE_BILLCODE, GOODS_CONTRACT, SALE_DATE, CONTRACT_NAME, CONTRACT_PATH }, me) => {
  const bill = order.one({ ORDER_BILLCODE: SALE_BILLCODE }, me)
  // Comparing with 0 refuses two cases at once: an order that has a contract awaiting an answer,
  // and one that isn't in the list at all, where the optional chaining yields undefined.
  if (awaitingContract(me).find(row => row.ORDER_BILLCODE === SALE_BILLCODE)?.IS_CREATE_CONTRACT !== 0) refuse('该订单已生成合同')
  if (!CONTRACT_PATH) refuse('请上传合同文件')
  if (contract.find({ SCONTRACT_BILLCODE: GOODS_CONTRACT })) refuse('合同号已存在')
  const sent = { ...soldAs(bill), SCONTRACT_DATE: SALE_DATE, CONTRACT_NAME, CONTRACT_PATH }
  // The row is added first and then gets the typed number in place of its own. The duplicate check
  // above must therefore come before, since the key isn't the one that add assigned.
  contract.add(sent, me, bill.parties).SCONTRACT_BILLCODE = GOODS_CONTRACT
}

const contractFile = (ask: Row, me: User) => {
  const { CONTRACT_NAME, CONTRACT_PATH } = kindOf(ask).read(ask, me)
  return { FILE_NAME: CONTRACT_NAME, URL: CONTRACT_PATH }
}
/**
 * Number makes '2' and 2 equal. Every other value, a missing one included, confirms.
 */
const answer = ({ CUST_CONFIRM_STATUS }: Row) => (Number(CUST_CONFIRM_STATUS) === 2 ? 'refuse' : 'confirm')
const signingPageOf = ({ PKID, SCONTRACT_BILLCODE }: Row, me: User) => signingPage(PKID ?? SCONTRACT_BILLCODE, me)

/**
 * The lists under real ask for states 2, 4 and 6, thus leaving out contracts in effect, while
 * those under my pass no states. Files and sealing under real serve changes too, through kindOf;
 * the two saveQr paths are each bound to one kind.
 */
export const contracts: Area = {
  'comp/app/buyer/contract/list.htm': pending(1),
  'comp/app/seller/contract/list.htm': pending(2),
  'comp/app/buyer/contract/before/createContract.htm': terms,
  'comp/app/seller/contract/before/createContract.htm': terms,
  'comp/app/sjzt/contract/dsc/htdj.htm': terms,
  'comp/app/buyer/contract/before/saveTemps.htm': storeTerms,
  'comp/app/seller/contract/before/saveTemps.htm': storeTerms,
  'comp/app/sjzt/contract/dsc/bctk.htm': storeTerms,
  'comp/app/buyer/contract/createContract.htm': form,
  'comp/app/seller/contract/createContract.htm': form,
  'comp/app/sjzt/contract/dsc/djsj.htm': form,
  'comp/app/buyer/contract/loadTemp.htm': () => top(contractPaper),
  'comp/app/buyer/contract/saveContract.htm': register,
  'com.quorin.basic.cache.beanCache': ({ dataField0 }) => {
    // An unknown code falls back to an empty object, so destructuring doesn't throw and the answer
    // is empty.
    const { name, address, code } = warehouses.find(({ code }) => code === dataField0) ?? {}
    return top(code ? { bean: { WAREHOUSE_NAME: name, WAREHOUSE_ADDR: address, COMPANY_NAME: '澄港仓储有限公司' } } : {})
  },

  'comp/app/buyer/contract/real/list.htm': list('', contract, 'buyer', [2, 4, 6]),
  'comp/app/seller/contract/real/list.htm': list('', contract, 'seller', [2, 4, 6]),
  'comp/app/buyer/contract/change/list.htm': list('', contractChange, 'buyer'),
  'comp/app/seller/contract/change/list.htm': list('', contractChange, 'seller'),
  'comp/app/buyer/contract/my/list.htm': list('', contract, 'buyer'),
  'comp/app/seller/contract/my/list.htm': list('', contract, 'seller'),

  'comp/app/buyer/contract/real/fileList.htm': (ask, me) => bare([contractFile(ask, me)]),
  'comp/app/buyer/common/real/fileList.htm': papers,
  // An upload lies in the file service, while an operation sends the platform's own documents to who is logged in.
  'comp/app/buyer/contract/real/showFile.htm': ({ URL }) =>
    bare(
      URL.startsWith('sample/')
        ? urlOf('client/qvpaas/comp/app/buyer/contract/real/down.htm?path=' + encodeURIComponent(URL))
        : urlOfFile(URL),
    ),
  'comp/app/buyer/contract/real/down.htm': ({ path }) => fileAt(path),
  'comp/app/buyer/contract/real/qr.htm': (ask, me) => {
    const { FILE_NAME, URL } = contractFile(ask, me)
    return { FILE_NAME, URL: urlOfFile(URL) }
  },
  'comp/app/buyer/contract/real/saveQr.htm': step(contract, answer),
  'comp/app/buyer/contract/change/saveQr.htm': step(contractChange, answer),

  // "buyer" chooses among its seals, the others get the signing page at once, so that both flows can be tried.
  'comp/app/buyer/contract/real/qzSelect.htm': (ask, me) =>
    me.company === 'buyer'
      ? ['公章', '合同专用章'].map((SEAL_NAME, i) => ({
          SEAL_ID: `S${i + 1}`,
          SEAL_NAME,
          SEAL_TYPE: i + 1,
          SEAL_CATEGORY_NAME: '企业章',
          SEAL_USER_NAME: me.name,
          SEAL_USER_MOBILE: me.mobile,
        }))
      : signingPageOf(ask, me),
  'comp/app/buyer/contract/real/qz.htm': (ask, me) => bare(signingPageOf(ask, me)),
  'comp/app/buyer/contract/real/qzSuccess.htm': ({ FILE_ID, ...ask }, me) => {
    // A FILE_ID means a delivery's or settlement's paper, whose key is PKID. Without it the
    // remaining fields name a contract or a change, and kindOf decides which.
    const [of, asked] = FILE_ID ? [paper, { PKID: FILE_ID }] : [kindOf(ask), ask]
    of.do('seal', of.one(asked, me), me)
  },
}
