/**
 * Supervision, warehouse and repurchase agreements. The regulator draws them up at the desk, has them approved and hands them to the
 * parties. Each party confirms; then the regulator signs, and after it the others. A new project gets a supervision and a repurchase
 * agreement; `agreementsOf` gives them as the project's detail shows them.
 */
import { bareStep, pageOf, type Area, type Operation } from '../../operations'
import { userNamed, type User } from '../../people'
import { warehouses } from '../../places'
import { companyName, earlier, kind, refuse, take, type Row } from '../../records'
import { day, DAY, pretend, soon } from '../../seeds'
import { signData, signedBill, signedContract } from '../../signing'
import { project } from './financing'
import { totals } from './stock'

/**
 * Stored as TYPE on each agreement and used as the keys of `types`, so a further number needs an
 * entry there before `drawUp` can handle it.
 */
const [SUPERVISION, WAREHOUSE, REPURCHASE] = [1, 2, 3]
/**
 * CONFIRM_STATUS of a single party, not of the agreement. The funder's confirm operation compares
 * the request with 15 and 10 directly, so changing these numbers changes what it accepts.
 */
const [TO_CONFIRM, REFUSED, CONFIRMED] = [5, 10, 15]
/**
 * SIGN_STATUS of a single party. Here 10 means signed, while 10 as a CONFIRM_STATUS means refused.
 */
const [TO_SIGN, SIGNED] = [0, 10]

/**
 * The keys name the parties throughout: in `signers`, in `row.parties` and in `readers`. ROLE and
 * ROLE_NAME are only copied into the signatory entries.
 */
const roles: Record<string, [ROLE: string, ROLE_NAME: string]> = {
  regulator: ['SUPERVISE', '监管方'],
  keeper: ['STORAGE', '仓储方'],
  borrower: ['FINANCE', '融资方'],
  funder: ['FUNDER', '资金方'],
}

/**
 * The regulator must stay first in each `signers`: `wayOf` drops the first one to get the parties
 * that confirm after the handover.
 */
const types: Record<number, { name: string; mark: string; signers: string[]; terms: [name: string, text: string][] }> = {
  [SUPERVISION]: {
    name: '客户监管协议',
    mark: 'JG',
    signers: ['regulator', 'borrower'],
    terms: [
      ['监管范围', '监管方对本协议所列质押货物实施24小时监管，未经书面同意不得出库。'],
      ['监管费用', '融资方按融资金额的0.6%向监管方支付监管费。'],
    ],
  },
  [WAREHOUSE]: {
    name: '仓库合作协议',
    mark: 'CK',
    signers: ['regulator', 'keeper'],
    terms: [
      ['保管责任', '仓储方对质押货物单独堆放、挂牌标识，每周与监管方共同盘点一次。'],
      ['视频监控', '仓储方向监管方开放库区视频，录像保存不少于90天。'],
    ],
  },
  [REPURCHASE]: {
    name: '回购协议',
    mark: 'HG',
    signers: ['regulator', 'keeper', 'borrower', 'funder'],
    terms: [
      ['回购条件', '融资逾期超过15天的，回购方按约定价格回购质押货物。'],
      ['价款用途', '回购价款优先用于偿还资金方的本金和利息。'],
    ],
  },
}

/**
 * Finds a company's entry by its code, and gives undefined for a company that does not sign this
 * agreement.
 */
const entryOf = (row: Row, company: string): Row | undefined => row.signatorys.find((each: Row) => each.COMPANY_CODE === company)
/**
 * A party that does not sign this type yields an empty object, so its states read as undefined
 * instead of failing. A supervision agreement has no keeper entry, for example.
 */
const partyOf = (row: Row, party: string) => entryOf(row, row.parties[party]) ?? {}

/**
 * Each step gives the state it starts from, its name, who may take it and the state it leads to.
 * Confirming stays in 20 and signing stays in 30, because several parties do so in turn; the
 * `when` hooks below move the agreement on after the last one. Voiding is possible from every
 * state except 100 itself.
 */
const agreement = kind('协议', 'CONTRACT_SYSTEM_CODE', Object.keys(roles).join(' '), {
  type: 'BT2101',
  mark: 'XY',
  seeds: 0,
  states: '0:待提交 5:待审批 15:待移交 20:待各方确认 25:确认拒绝 30:待各方签章 35:签署完成 100:已作废',
  steps: [
    [0, 'submit', 'regulator clerk', 5],
    [5, 'withdraw', 'regulator clerk', 0],
    [5, 'pass', 'regulator approver', 15],
    [5, 'reject', 'regulator approver', 0],
    [15, 'handOver', 'regulator clerk', 20],
    [20, 'confirm', 'anyone', 20],
    [20, 'refuse', 'anyone', 25],
    [30, 'sign', 'anyone contract', 30],
    [[0, 5, 15, 20, 25, 30, 35], 'void', 'regulator clerk', 100],
  ],
  // Records a step in the entry of the acting user's company. Submitting, passing, withdrawing,
  // rejecting and voiding leave the entries alone.
  noted(does, row, me) {
    const own = entryOf(row, me.company)!
    // Handing it over counts as the regulator's own confirmation.
    if (['handOver', 'confirm', 'refuse'].includes(does)) {
      // While others have yet to answer, the state remains 20, so the step table alone would let
      // one company answer twice.
      if (own.CONFIRM_STATUS !== TO_CONFIRM) refuse('您已确认过该协议')
      Object.assign(own, { CONFIRM_STATUS: does === 'refuse' ? REFUSED : CONFIRMED, CONFIRM_USERNAME: me.name, CONFIRM_DATE: soon() })
    }
    if (does === 'sign') {
      // The table cannot tell whose turn it is, as the state stays 30 between signatures. `ticket`
      // makes the same check, but the agreement may have changed since then.
      requireTurn(row, me)
      Object.assign(own, { SIGN_STATUS: SIGNED, SIGN_USERNAME: me.name, SIGN_DATE: soon() })
    }
  },
})
// A warehouse agreement has two entries: the handover sets the regulator's to 15, the keeper's
// confirmation sets the other, and the agreement goes to 30. A repurchase agreement needs three
// confirmations after the handover.
agreement.when(20, (row, me) => {
  if (row.signatorys.every((each: Row) => each.CONFIRM_STATUS === CONFIRMED)) agreement.move(row, 30, me)
})
agreement.when(30, (row, me) => {
  if (row.signatorys.every((each: Row) => each.SIGN_STATUS === SIGNED)) agreement.move(row, 35, me)
})

/**
 * Refuses unless the company may sign now. The company must have an entry in the agreement, since
 * its SIGN_STATUS is read without a check.
 */
function requireTurn(row: Row, me: User) {
  if (row.STATUS !== 30) refuse('该协议当前不能签章')
  if (entryOf(row, me.company)!.SIGN_STATUS === SIGNED) refuse('您已完成签章')
  // Once the regulator has signed, the others may sign in any order.
  if (me.company !== row.parties.regulator && partyOf(row, 'regulator').SIGN_STATUS !== SIGNED) refuse('请等待监管方先签章')
}

/**
 * `about` holds the fields copied into the agreement, and `companies` maps party names to company
 * codes. The number in CONTRACT_CODE counts agreements of all types together: with 8 present the
 * next ends in 009, and from 1000 on it simply has four digits.
 */
function drawUp(TYPE: number, about: Row, companies: Row) {
  const { name, mark, signers, terms } = types[TYPE]!
  const signatorys = signers.map(party => {
    const [ROLE, ROLE_NAME] = roles[party]!
    const COMPANY_CODE = companies[party]
    return { ROLE, ROLE_NAME, COMPANY_CODE, ORG_CODE: COMPANY_CODE, CONFIRM_STATUS: TO_CONFIRM, SIGN_STATUS: TO_SIGN }
  })
  const sent = {
    ...about,
    TYPE,
    CONTRACT_TYPE_STR: name,
    CONTRACT_NAME: `${about.PROJECT_NAME ?? about.WAREHOUSE_NAME}${name}`,
    CONTRACT_CODE: `LC-${mark}-${day().slice(0, 4)}-${String(agreement.all.length + 1).padStart(3, '0')}`,
    CREATE_DATE: soon(),
    SIGN_DATE: day(1),
    CONTRACT_EXPIRE_DATE: day(366),
    SIGN_ADDRESS: '澄州市港区',
    SIGN_PDF_PATH: `sample/${name}.pdf`,
    HANDLE_PERSON: '许倩',
    RECHECK_PERSON: '罗佳',
    REMARK: '各方签章后生效',
    termList: terms.map(([TERMSETTING_TEXT, TERMSETTING_CONTENT]) => ({ TERMSETTING_TEXT, TERMSETTING_CONTENT })),
    fileList: [{ FILE_PATH: 'sample/授权委托书.pdf' }, { FILE_PATH: 'sample/营业执照.png' }],
    signatorys,
  }
  // Only signers keep their company here, even if `companies` names more. That keeps a project's
  // funder from finding its supervision agreement in the lists, which go by `parties`.
  const parties = Object.fromEntries(Object.keys(roles).map(party => [party, signers.includes(party) ? companies[party] : '']))
  // The regulator is the acting user, whoever caused the agreement to be drawn up.
  agreement.add(sent, userNamed('regulator'), parties)
}

// Runs for a project in state 10, the state that `quotaOf` counts as running. Both agreements
// start at 0 and still need the regulator's steps.
project.when(10, row => {
  const about = take('PROJECT_CODE PROJECT_NAME FINANCE_AMOUNT WAREHOUSE_NAME goodsList', row)
  // These fields go to the repurchase agreement alone, so they are absent from a supervision
  // agreement's detail. The three contract numbers are derived from the project and receipt codes,
  // not looked up.
  const pledged = {
    PLEDGE_GOODS_AMOUNT: totals(row).GOODS_AMOUNT,
    REPURCHASE_COMPANY_NAME: row.REPURCHASE_COMPANY_NAME,
    PLEDGE_DATE_START: row.FINANCE_PERIOD_START,
    PLEDGE_DATE_END: row.FINANCE_PERIOD_END,
    FINANCE_CONTRACT: `JK-${row.PROJECT_CODE}`,
    RECEIPT_PLEDGE_CONTRACT: `ZY-${row.PROJECT_CODE}`,
    RECEIPT_COOP_AGREEMENT: `HZ-${row.STOCK_RECEIPT_CODE}`,
  }
  drawUp(SUPERVISION, about, row.parties)
  drawUp(REPURCHASE, { ...about, ...pledged }, row.parties)
})

/**
 * Warehouse agreements are drawn up without a PROJECT_CODE, so they match no project that has one.
 */
export const agreementsOf = ({ PROJECT_CODE }: Row) =>
  agreement.all
    .filter(row => row.PROJECT_CODE === PROJECT_CODE)
    .map(row => ({
      ...take('CONTRACT_SYSTEM_CODE CONTRACT_CODE CONTRACT_NAME TYPE SIGN_DATE', row),
      TYPE_NAME: row.CONTRACT_TYPE_STR,
      PDF_PATH: row.SIGN_PDF_PATH,
    }))

/** All steps of an agreement's workflow, as login and step name. A company's first user logs in with the company's code. */
function wayOf(row: Row): [login: string, does: string][] {
  // Company codes double as logins here, which is why the parties' codes can be used directly.
  const others = types[row.TYPE]!.signers.slice(1).map(party => row.parties[party] as string)
  const steps = (does: string, logins: string[]) => logins.map(login => [login, does] as [string, string])
  return [
    ['regulator', 'submit'],
    ['regulator2', 'pass'],
    ['regulator', 'handOver'],
    ...steps('confirm', others),
    ...steps('sign', ['regulator', ...others]),
  ]
}

/** For seeds: the newest has taken no step, the next has taken one, and so on; then one is refused, one voided, and the rest signed. */
function stepsTaken(row: Row, age: number): [login: string, does: string][] {
  // The way has 6 steps with two signers and 10 with four. For a warehouse agreement, ages 0 to 5
  // stop after that many steps, 6 is refused by the keeper, 7 is voided after the handover, and 8
  // has all steps, as `slice` stops at the end.
  const way = wayOf(row)
  if (age === way.length) return [...way.slice(0, 3), [way[3]![0], 'refuse']]
  if (age === way.length + 1) return [...way.slice(0, 3), ['regulator', 'void']]
  return way.slice(0, age)
}

earlier(() => {
  // Creation dates run from 108 days ago down to 12 days ago. Nine agreements are just enough for
  // a two-signer type to show each case of `stepsTaken`, ages 0 to 8.
  for (let i = 0; i < 9; i++) {
    pretend(Date.now() - (9 - i) * 12 * DAY)
    drawUp(WAREHOUSE, { WAREHOUSE_NAME: warehouses[i % warehouses.length]!.name }, { regulator: 'regulator', keeper: 'keeper' })
  }
  // Age is counted within each type; counted over all of them, a type could miss some stages.
  for (const TYPE of [SUPERVISION, WAREHOUSE, REPURCHASE])
    agreement.rows
      .filter(row => row.TYPE === TYPE)
      .forEach((row, age) =>
        stepsTaken(row, age).forEach(([login, does], at) => {
          const me = userNamed(login)
          // Steps follow the creation at intervals of 23 minutes: the first after 23, the third
          // after 69.
          pretend(new Date(row.CREATE_DATE).getTime() + (at + 1) * 23 * 60_000)
          // Seeds go through the same `do` as requests, so the entries are filled by `noted`.
          // Signing also needs a signed contract, which is made here for that user.
          agreement.do(does, row, me, does === 'sign' ? signedContract(row.CONTRACT_SYSTEM_CODE, me) : {})
        }),
      )
})

const LISTED =
  'MID TIMEMD5 CONTRACT_SYSTEM_CODE CONTRACT_CODE CONTRACT_NAME PROJECT_CODE PROJECT_NAME STATUS STATUS_STR SIGN_DATE CREATE_DATE SIGN_PDF_PATH'

/** Each side's list names the parties' states in its own way. */
const listedFor = {
  // The plain CONFIRM_STATUS and SIGN_STATUS are the borrower's; the regulator's signature, which
  // must come first, has a field of its own.
  borrower: (row: Row) => ({
    ...take('CONFIRM_STATUS SIGN_STATUS', partyOf(row, 'borrower')),
    JGF_SIGN_STATUS: partyOf(row, 'regulator').SIGN_STATUS,
    signatorys: row.signatorys,
  }),
  funder: (row: Row) => ({
    FUNDER_COMPANY_CODE: row.parties.funder,
    FUNDER_AUDIT_STATUS: partyOf(row, 'funder').CONFIRM_STATUS,
    FUNDER_SIGN_STATUS: partyOf(row, 'funder').SIGN_STATUS,
    SUPERVISOR_SIGN_STATUS: partyOf(row, 'regulator').SIGN_STATUS,
    SIGN_STATUS_STR: partyOf(row, 'funder').SIGN_STATUS === SIGNED ? '已签章' : '未签章',
  }),
  // The regulator's signature appears under two names, JGF_SIGN_STATUS and SUPERVISOR_SIGN_STATUS.
  // STORAGER_AUDIT_STATUS is derived from the agreement's state, not from the keeper's entry: 0
  // below 20, otherwise 5, even after the keeper has confirmed.
  manager: (row: Row) => ({
    BILLTYPE_CODE: agreement.is.type,
    FINANCE_COMPANY_NAME: companyName(row.parties.borrower),
    WAREHOUSE_NAME: row.WAREHOUSE_NAME,
    JGF_ORG_CODE: row.parties.regulator,
    JGF_SIGN_STATUS: partyOf(row, 'regulator').SIGN_STATUS,
    CCF_ORG_CODE: row.parties.keeper,
    CCF_SIGN_STATUS: partyOf(row, 'keeper').SIGN_STATUS,
    CCF_CONFIRM_STATUS: partyOf(row, 'keeper').CONFIRM_STATUS,
    SUPERVISOR_SIGN_STATUS: partyOf(row, 'regulator').SIGN_STATUS,
    STORAGER_AUDIT_STATUS: row.STATUS < 20 ? 0 : 5,
    signatorys: row.signatorys,
  }),
}

/** Whose agreements each side's list holds. Funders also have the borrower's list, where the states are the borrower's. */
const readers = { borrower: ['borrower', 'funder'], funder: ['funder'], manager: ['regulator', 'keeper'] }

/** Until it is handed over, only the regulator sees it. */
const isHandedOver = (row: Row) => partyOf(row, 'regulator').CONFIRM_STATUS === CONFIRMED

function pageFor(side: keyof typeof listedFor, TYPE: number, ask: Row, me: User) {
  const mine = (row: Row) => readers[side].some(party => row.parties[party] === me.company)
  // The handover is read from the regulator's entry because STATUS cannot tell: an agreement
  // voided before it and one voided after it both have 100.
  const rows = agreement.all
    .filter(row => row.TYPE === TYPE && mine(row) && (isHandedOver(row) || row.parties.regulator === me.company))
    .map(row => ({ ...take(LISTED, agreement.show(row, me)), ...listedFor[side](row) }))
  return { page: pageOf(ask, me, rows) }
}
const listOf =
  (side: keyof typeof listedFor, TYPE: number): Operation =>
  (ask, me) =>
    pageFor(side, TYPE, ask, me)

/**
 * The names form one list separated by spaces, so a continued piece must keep its trailing space
 * or two names run together.
 */
const DETAILED =
  'MID TIMEMD5 CONTRACT_CODE CONTRACT_NAME FINANCE_AMOUNT FINANCE_COMPANY_NAME SIGN_DATE SIGN_ADDRESS SIGN_PDF_PATH HANDLE_PERSON ' +
  'RECHECK_PERSON FINANCE_CONTRACT RECEIPT_PLEDGE_CONTRACT RECEIPT_COOP_AGREEMENT PLEDGE_DATE_START PLEDGE_DATE_END REMARK'
const FOR_MEMBERS = `${DETAILED} STATUS STATUS_NAME PROJECT_CODE PROJECT_NAME CONTRACT_TYPE_STR SUPERVISOR_COMPANY_NAME`
const FOR_MANAGERS =
  `${DETAILED} CONTRACT_SYSTEM_CODE STATUS_STR CONTRACT_EXPIRE_DATE PLEDGE_GOODS_AMOUNT WAREHOUSE_NAME ` +
  'WAREHOUSE_COMPANY_NAME FUNDER_COMPANY_NAME REPURCHASE_COMPANY_NAME'

const membersDetail: Operation = (ask, me) => {
  const row = agreement.show(agreement.read(ask, me), me)
  return { main: take(FOR_MEMBERS, row), ...take('goodsList fileList', row) }
}
const managersDetail: Operation = (ask, me) => {
  const row = agreement.show(agreement.read(ask, me), me)
  return { data: { form: take(FOR_MANAGERS, row), ...take('termList goodsList fileList', row) } }
}

/** A party confirms or refuses. Its remark is stored with the party, not in the agreement's REMARK. */
const answer =
  (yes: string | number, no: string | number, remark: string): Operation =>
  (ask, me) => {
    // The comparison is strict, so type matters: the funder's operation accepts the number 15 but
    // not the text '15', while the others expect '1' or '0' as text.
    if (ask.STATUS !== yes && ask.STATUS !== no) refuse('请选择确认结果')
    // The step table lets anyone confirm, so approvers are kept out here.
    if (me.job === 'approver') refuse('您没有此操作的权限')
    const row = agreement.do(ask.STATUS === yes ? 'confirm' : 'refuse', agreement.one(ask, me), me)
    // Written after the step, so a refused answer leaves no remark behind.
    entryOf(row, me.company)!.CONFIRM_REMARK = ask[remark]
  }

/**
 * Checks the turn before giving out data to sign, so that nobody starts a signature that the sign
 * step would refuse.
 */
function ticket(ask: Row, me: User) {
  const row = agreement.one(ask, me)
  requireTurn(row, me)
  return { signData: signData(row.CONTRACT_SYSTEM_CODE, me) }
}
const namedTicket: Operation = (ask, me) => ({ data: { ...ticket(ask, me), SIGN_COMPANY_NAME: companyName(me.company) } })
const sign: Operation = (ask, me) => void agreement.do('sign', agreement.one(ask, me), me, { contractId: ask.contractId })

const standing: Record<number, string> = { [TO_CONFIRM]: '待确认', [REFUSED]: '确认驳回', [CONFIRMED]: '已确认' }
/**
 * A signature outranks the confirmation: an entry with 15 shows 已确认 until it is signed, then 已完成.
 */
const signInfo: Operation = (ask, me) => ({
  list: agreement.read(ask, me).signatorys.map((each: Row) => ({
    ...take('ROLE_NAME CONFIRM_USERNAME CONFIRM_DATE SIGN_USERNAME SIGN_DATE', each),
    COMPANY_NAME: companyName(each.COMPANY_CODE),
    STATUS_NAME: each.SIGN_STATUS === SIGNED ? '已完成' : standing[each.CONFIRM_STATUS],
  })),
})

/**
 * Borrower, funder and manager operations share the same handlers; they differ in the shape of the
 * answer, the codes for yes and no, and the field that holds the remark. When voiding, the remark
 * is checked before `do` is called, so an empty one changes nothing.
 */
export const agreements: Area = {
  'com.quorin.scf.client.mobile.finance.contract.supervise.list': listOf('borrower', SUPERVISION),
  'com.quorin.scf.client.mobile.finance.contract.supervise.detail': membersDetail,
  'com.quorin.scf.client.mobile.finance.contract.repurchase.list': listOf('borrower', REPURCHASE),
  'com.quorin.scf.client.mobile.finance.contract.repurchase.detail': membersDetail,
  'com.quorin.scf.client.mobile.contract.confirm': answer('1', '0', 'REMARK'),
  'com.quorin.scf.client.mobile.contract.sign.url': namedTicket,
  'com.quorin.scf.client.mobile.contract.sign.save': sign,
  'com.quorin.scf.client.mobile.contract.signInfo': signInfo,

  'com.quorin.scf.client.mobile.funder.contract.repurchase.list': (ask, me) => ({
    ...pageFor('funder', REPURCHASE, ask, me),
    authInfo: { 'confim-btn': 1, 'double-seal': 1 },
  }),
  'com.quorin.scf.client.mobile.funder.contract.repurchase.detail': membersDetail,
  'com.quorin.scf.client.mobile.funder.contract.repurchase.confirm': answer(CONFIRMED, REFUSED, 'REMARK'),
  'com.quorin.scf.client.mobile.funder.contract.repurchase.createSignContract': (ask, me) => ({ data: ticket(ask, me) }),
  'com.quorin.scf.client.mobile.funder.contract.repurchase.save': sign,

  'com.quorin.scf.manage.mobile.contract.supervise.list': listOf('manager', SUPERVISION),
  'com.quorin.scf.manage.mobile.contract.warehouse.list': listOf('manager', WAREHOUSE),
  'com.quorin.scf.manage.mobile.contract.repurchase.list': listOf('manager', REPURCHASE),
  'com.quorin.scf.manage.mobile.common.contract.detail': managersDetail,
  'com.quorin.scf.manage.mobile.contract.submit.confirm': bareStep(agreement, 'handOver'),
  'com.quorin.scf.manage.mobile.contract.void': (ask, me) =>
    void agreement.do('void', agreement.one(ask, me), me, { VOID_REMARK: ask.VOID_REMARK || refuse('请输入作废理由') }),
  'com.quorin.scf.manage.contract.service.confirm': answer('1', '0', 'INSIDE_AUDIT_REMARK'),
  'com.quorin.scf.manage.mobile.contract.sign.url': namedTicket,
  'com.quorin.scf.manage.contract.lock.check': ({ contractId, companyName: named }, me) => ({
    signStatus: named === companyName(me.company) && signedBill(contractId, me) !== undefined,
  }),
  'com.quorin.scf.manage.contract.sign.save': sign,
  'com.quorin.scf.manage.mobile.contract.signInfo': signInfo,
}
