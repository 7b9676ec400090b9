/**
 * The finance seeds are simulated, not listed: each receipt runs through part of the workflow by the kinds' own steps, on an earlier
 * day. So all bills agree with each other, and whatever another area has said with `when` happens for the seeds too.
 */
import { cents } from '../../figures'
import { userNamed } from '../../people'
import { companyName, earlier, take, type Kind, type Row } from '../../records'
import { day, DAY, MINUTE, pretend, value } from '../../seeds'
import { signedContract } from '../../signing'
import { application, assessment, interestOn, product, project, saveApplication } from './financing'
import { lend, redemption, register, registration, saveRedemption } from './loans'
import { inspected } from './quality'
import { certificate, certificatesOf, offerReceipt, receipt, saveReceipt, transfer } from './receipts'
import { lineOf, stock, totals, valued } from './stock'

/** One receipt's progress: its overall index, its index among those that stop at the same place, its owner, its current bill, the time. */
interface Story {
  i: number
  round: number
  owner: string
  kind: Kind
  row: Row
  now: number
}
/**
 * A move changes its story in place and returns nothing. The next move finds its bill in `kind`
 * and `row`, so a move that starts or switches to another bill must set both.
 */
type Move = (story: Story) => void

const reasons = new Map<Kind, string>([
  [receipt, '库区位与货物不符，请核对后重新提交'],
  [application, '贸易合同与发票金额不一致'],
  [assessment, '质押物近期价格波动较大'],
  [redemption, '止息日期未与我行确认'],
  [registration, '还款凭证金额与登记金额不符'],
])

/** Takes a step on the current bill, with a contract signed by the user who takes it. */
const by =
  (login: string, does: string, sent?: (story: Story) => Row): Move =>
  story => {
    const { kind, row } = story
    const me = userNamed(login)
    // Only these three steps carry a remark. Any other step, and a rejection of a kind that
    // `reasons` lacks, gets undefined.
    const remark = { pass: '资料齐全，同意', reject: reasons.get(kind), return: '请补充近三个月的购销合同' }[does]
    // What `sent` returns is spread last, so it wins over the remark and the contract fields. It
    // is called with the story as it stands at this move, not when the tree is built.
    kind.do(does, row, me, { AUDIT_REMARK: remark, ...signedContract(row[kind.key], me), ...sent?.(story) })
  }
/**
 * The right side is worked out first, so the lookup still reads PROJECT_CODE from the old bill
 * before `row` is replaced.
 */
const turnTo =
  (kind: Kind): Move =>
  story =>
    void Object.assign(story, { kind, row: kind.find({ PROJECT_CODE: story.row.PROJECT_CODE }) })
/**
 * Without a guarantor there is nothing to pass: a registration that reaches 50 has by then moved
 * itself on to 100.
 */
const guaranteed: Move = story => {
  if (story.row.parties.guarantor) by('guarantor', 'pass')(story)
}

const drawUp: Move = story => {
  const { i, owner } = story
  const own = stock.all.filter(line => line.parties.borrower === owner && line.GOODS_WEIGHT > 10_000)
  const first = own[(i * 7) % own.length]!
  // An odd `i` adds a second line if the same warehouse has one, since a receipt names a single
  // warehouse.
  const lines = [first, ...own.filter(line => line !== first && line.WAREHOUSE_CODE === first.WAREHOUSE_CODE).slice(0, i % 2)]
  // The two figures run from 8 to 32 and from 240 to 727.5. For i = 1 the first line gets 8 + 1 *
  // 2 = 10 and 240 + 37 * 12.5 = 702.5.
  const goodsList = lines.map((line, at) => inspected(lineOf(line, 8 + ((i + at * 5) % 13) * 2, 240 + ((i * 37 + at * 11) % 40) * 12.5)))
  const insurance = {
    INSURANCE_CODE: `BX${2600100 + i}`,
    INSURANCE_USER_NAME: '海泰财产保险股份有限公司',
    INSURANCE_AMOUNT: cents(totals({ goodsList }).GOODS_AMOUNT * 1.1),
    INSURANCE_DATE_START: day(-3),
    INSURANCE_DATE_END: day(380),
  }
  // Every third receipt, from i = 0, is uninsured: `i % 3` is then 0, and spreading 0 adds no
  // field.
  const sent = {
    ...take('WAREHOUSE_CODE WAREHOUSE_NAME WAREHOUSE_ADDRESS PLEDGE_TYPE', first),
    NAME: `${first.WAREHOUSE_NAME}${first.PARTSNAME_NAME}仓单`,
    DATE_START: day(),
    DATE_END: day(365),
    LOSS_STANDARD: 0.5 + (i % 3),
    STOCK_APPLY_USER: companyName(owner),
    STOCK_HANDLER: value('STOCK_HANDLER', i),
    STOCK_HANDLER_CONTACT: value('MOBILE', i),
    STOCK_IN_FILE_NAME: '入库单.pdf',
    STOCK_IN_FILE_PATH: 'sample/入库单.pdf',
    QUALITY_FILE_NAME: '质检报告.pdf',
    QUALITY_FILE_PATH: 'sample/质检报告.pdf',
    REMARK: i % 2 ? '以过磅数量为准' : '',
    INSURANCE_FLAG: i % 3 ? 1 : 0,
    ...(i % 3 && insurance),
    goodsList,
  }
  Object.assign(story, { kind: receipt, row: saveReceipt(sent, userNamed(owner)) })
}

/**
 * Each line is cut into 3 pieces weighing 100 and the rest, so both parts add up to the line; 8
 * pieces weighing 240 leave 5 and 140. A line must hold more than that, or the second part drops
 * to zero or below. OLD_MID keeps the link to the line that was cut.
 */
const inTwo = ({ row }: Story) => ({
  SPLIT_NUM: 2,
  splitList: row.goodsList.flatMap((line: Row) =>
    [
      { SPLIT_BATCH: 1, GOODS_COUNT: 3, GOODS_WEIGHT: 100 },
      { SPLIT_BATCH: 2, GOODS_COUNT: line.GOODS_COUNT - 3, GOODS_WEIGHT: line.GOODS_WEIGHT - 100 },
    ].map(part => valued({ ...line, ...part, OLD_MID: line.MID, MID: `${line.MID}${part.SPLIT_BATCH}` })),
  ),
})

const sell: Move = story =>
  void Object.assign(story, {
    kind: transfer,
    row: offerReceipt(story.row, story.owner === 'seller' ? 'borrower' : 'buyer', userNamed(story.owner)),
  })
/**
 * Sets the state directly with `move`, as the `when` handlers of the loans do, instead of taking a
 * step with `do`.
 */
const officeMoves =
  (state: number): Move =>
  ({ row, owner }) =>
    transfer.move(row, state, userNamed(owner))

const bankAccount = (use: string, ACCOUNT: string, branch: string, CNAPS: string) => ({
  [`${use}_ACCOUNT`]: ACCOUNT,
  [`${use}_ACCOUNT_NAME`]: companyName('borrower'),
  [`${use}_OPEN_BANK`]: `临江商业银行${branch}`,
  [`${use}_OPEN_BANK_NO`]: CNAPS,
})

/** When, how and where the supplier who is paid in advance hands over the goods. */
const delivery = () => ({
  DELIVERY_DATE: `${day(45)} 00:00:00`,
  DELIVERY_METHOD: '供应商送货入库',
  DELIVERY_ADDRESS: '港城大道18号',
  DELIVERY_PROVINCE_NAME: '河北省',
  DELIVERY_CITY_NAME: '唐山市',
  DELIVERY_AREA_NAME: '曹妃甸区',
})

const seekFinancing: Move = story => {
  const { i, round, row } = story
  // Round 3 takes the product without a guarantor. Round 4, which only the paid-out projects have, takes the prepayment product.
  const chosen = product.all[{ 3: 2, 4: 4 }[round] ?? i % 2]!
  const prepaid = chosen.PROJECT_TYPE === 'PREPAY'
  const { GOODS_AMOUNT, GOODS_WEIGHT } = totals(row)
  const amount = cents((GOODS_AMOUNT * chosen.FINANCE_RATIO) / 100)
  // The words and the sums state the same rates twice, and `costsOf` in the products repeats the
  // words, so change them together. An amount of 1,000,000 costs 6,000 for supervision.
  const costList = [
    ['融资利息', '资金方', `年利率${chosen.YEAR_RATE}%，按日计息`, interestOn(amount, chosen.USE_PERIOD, chosen)],
    ['监管费', '监管方', '融资金额的0.6%', cents(amount * 0.006)],
    ['仓储费', '仓储方', '每吨2元', cents(GOODS_WEIGHT * 2)],
  ].map(([COST_NAME, PAYEE_ROLE_NAME, rule, COST_AMOUNT], at) => ({
    MID: at + 1,
    COST_NAME,
    PAYEE_ROLE_NAME,
    COST_DETAIL: `<p>${rule}</p>`,
    COST_AMOUNT,
  }))
  const sent = {
    FINANCE_GOODS_CODE: chosen.FINANCE_GOODS_CODE,
    STOCK_RECEIPT_CODE: row.CODE,
    USAGE_CYCLE: chosen.USE_PERIOD,
    PROJECT_NAME: `${row.goodsList[0].PARTSNAME_NAME}${prepaid ? '预付款' : '质押'}融资第${i + 1}期`,
    FUND_USE: (i % 4) + 1,
    REMARK: '用于本季度备货',
    CONTACT_NAME: value('CONTACT', i + 3),
    CONTACT_TEL: value('MOBILE', i + 3),
    FILE_NAME: '融资申请书.pdf',
    FILE_PATH: 'sample/融资申请书.pdf',
    ...bankAccount('LOAN', '6222100000418801', '澄州分行营业部', '313161000018'),
    ...bankAccount('REPAY', '6222100000529902', '港区支行', '313161000026'),
    certificateList: [
      certificate(3, '购销合同.pdf'),
      certificate(4, '增值税发票.png'),
      certificate(5, '铁路货票.png'),
      certificate(15, '货权证明.pdf'),
      ...certificatesOf(row).map(each => ({ ...each, ASSET_CODE: row.CODE })),
    ],
    costList,
    ...(prepaid && delivery()),
  }
  // The applicant is fixed as the borrower, so this move belongs only on the road of receipts that
  // the borrower owns.
  Object.assign(story, { kind: application, row: saveApplication(sent, userNamed('borrower')) })
}

/**
 * Lends the full amount, the most that `lend` accepts. The story stays on the project, because
 * `askToRepay` needs its PROJECT_CODE.
 */
const payOut: Move = ({ row }) => {
  const voucher = { CERTIFICATE_FILE_NAME: '放款凭证.png', CERTIFICATE_FILE_PATH: 'sample/放款凭证.png' }
  lend({ PROJECT_CODE: row.PROJECT_CODE, LOAN_AMOUNT: row.FINANCE_AMOUNT, ...voucher }, userNamed('funder'))
}

const DAYS_OF_USE = 30
const askToRepay: Move = story => {
  // The clock jumps by the same 30 days that `withInterest` charges. The 39 receipts that get here
  // have the most moves and so the earliest starts, at least 60 days back, which keeps their
  // repayments in the past.
  pretend((story.now += DAYS_OF_USE * DAY))
  const row = saveRedemption({ PROJECT_CODE: story.row.PROJECT_CODE, REMARK: '货款已回笼，申请提前还款' }, userNamed('borrower'))
  Object.assign(story, { kind: redemption, row })
}
const withInterest = ({ row }: Story) => ({
  INTEREST_STOP_DATE: day(),
  INTEREST_AMOUNT: interestOn(row.REDEEM_AMOUNT, DAYS_OF_USE, row),
  OTHER_FEE: 200,
  FEE_REMARK: '解押手续费',
})
const repay: Move = story => {
  const me = userNamed('borrower')
  const voucher = { FILE_NAME: '还款凭证.png', FILE_PATH: 'sample/还款凭证.png', REMARK: '已通过网银转账' }
  // `register` wants a contract signed for the project or receipt, so this one is signed for
  // PROJECT_CODE, while `by` signs for the bill's own key. The application must already have been
  // passed by the funder.
  const row = register({ REDEEM_CODE: story.row.REDEEM_CODE, ...voucher, ...signedContract(story.row.PROJECT_CODE, me) }, me)
  Object.assign(story, { kind: registration, row })
}

/** A node of the workflow tree: the moves that lead to it from its parent, how many receipts stop there, and its children. */
type Place = [moves: Move[], stopping: number, ...onward: Place[]]

/**
 * Two stops mean rounds 0 and 1. A guarantor can reject only where there is one, so keep this
 * below 4: round 3 takes the product without a guarantor.
 */
const rejected = (login: string): Place => [[by(login, 'reject')], 2]
/** Waiting with a party's clerk, then with its approver, then passed. */
const audit = (party: string, moves: Move[], [open, approving]: [number, number], passed: number, ...onward: Place[]): Place => [
  moves,
  open,
  rejected(party),
  [[by(party, 'submit')], approving, [[by(`${party}2`, 'pass')], passed, ...onward]],
]

/**
 * The places are declared from the last to the first, since each holds the next by value and a
 * const can't be read before its declaration.
 */
const settled: Place = [[guaranteed], 4]
/**
 * The keeper's audit has no opening move, because the regulator's pass already leaves the
 * registration waiting for the keeper at 40. The 0 keeps receipts from being counted twice in that
 * state.
 */
const registered: Place = [
  [repay],
  4,
  rejected('funder'),
  audit('regulator', [by('funder', 'pass')], [3, 2], 0, audit('keeper', [], [3, 2], 3, rejected('guarantor'), settled)),
]
/**
 * The stops leave applications at 0, 5, 10 and 15 in turn, and only those at 15 go on to be
 * registered.
 */
const redeeming: Place = [
  [askToRepay],
  2,
  [[by('borrower', 'apply')], 3, rejected('funder'), [[by('funder', 'pass', withInterest)], 3, registered]],
]
const running: Place = [[turnTo(project)], 4, [[by('regulator2', 'void')], 2], [[payOut], 5, redeeming]]

/** The funder rounds the amount down to a multiple of 10,000. */
const granted = ({ row }: Story) => ({ PROJECT_FINANCE_AMOUNT: Math.floor(row.FINANCE_AMOUNT / 10_000) * 10_000 })
const funding: Place = [
  [by('regulator2', 'pass')],
  4,
  rejected('funder'),
  [[by('funder', 'pass', granted)], 3, rejected('guarantor'), audit('keeper', [guaranteed], [4, 3], 0, running)],
]
const assessing: Place = [
  [turnTo(assessment)],
  3,
  [[by('regulator', 'return')], 2],
  [[by('regulator', 'submit')], 3, rejected('regulator2'), funding],
]
const financed: Place = [[seekFinancing], 3, audit('regulator', [by('borrower', 'apply')], [4, 3], 0, assessing)]

const cancelled = audit('keeper', [by('borrower', 'cancel', () => ({ CANCEL_REMARK: '货物已售出，需办理出库' }))], [3, 2], 2)
const split = audit('keeper', [by('borrower', 'split', inTwo)], [3, 2], 2)
/**
 * The login is known only once the story has a transfer, so the step is built when the move runs.
 */
const confirm: Move = story =>
  by(story.row.parties.buyer, 'confirm', ({ row }) => ({ NEW_NAME: `${row.NAME}（受让）`, DATE_START: day(), DATE_END: day(300) }))(story)
/**
 * Besides those waiting for the buyer at 50, one receipt each stops when offered, at 70 and when
 * confirmed: `sold(3)` makes six.
 */
const sold = (waiting: number): Place => [[sell], 1, [[officeMoves(70)], 1], [[officeMoves(50)], waiting, [[confirm], 1]]]

const apply: Move = story => by(story.owner, 'apply')(story)
/**
 * The seller's four moves share one place with no stops, so all of the seller's receipts end up in
 * a sale.
 */
const roads: [owner: string, Place][] = [
  ['borrower', [[drawUp], 3, audit('keeper', [apply], [5, 12], 12, cancelled, split, sold(1), financed)]],
  ['seller', [[drawUp, apply, by('keeper', 'submit'), by('keeper2', 'pass')], 0, sold(3)]],
]

/** Every receipt's moves. */
function ways([own, stopping, ...onward]: Place, before: Move[] = []): { moves: Move[]; round: number }[] {
  // A new array for each place, so that sibling branches don't add to each other's moves.
  const moves = [...before, ...own]
  // Rounds restart at 0 in each place: 2 stops give rounds 0 and 1, and 0 stops give no receipt,
  // only the way to the children.
  return [...Array.from({ length: stopping }, (_, round) => ({ moves, round })), ...onward.flatMap(place => ways(place, moves))]
}

earlier(() => {
  // The receipts that have come furthest began first. Two begin each day, and the last began the day before yesterday.
  const all = roads.flatMap(([owner, road]) => ways(road).map(way => ({ ...way, owner }))).sort((a, b) => b.moves.length - a.moves.length)
  const morning = new Date().setHours(8, 30, 0, 0)
  // Each story runs to its end before the next begins, so the pretended clock jumps back between
  // stories, and records are not created in order of their dates.
  all.forEach(({ moves, round, owner }, i) => {
    // With 154 receipts, the first begins 2 + 77 = 79 days ago and the last 2 + 0 days ago.
    const now = morning - (2 + Math.floor((all.length - i) / 2)) * DAY + (i % 7) * 3 * MINUTE
    const story: Story = { i, round, owner, kind: receipt, row: {}, now }
    for (const move of moves) {
      // The clock advances before the move, so that each step has a later time than the one
      // before. The longest road, 27 moves, takes under eight hours and stays within its day,
      // apart from the 30-day jump.
      pretend((story.now += 17 * MINUTE + 23_000))
      move(story)
    }
  })
})
