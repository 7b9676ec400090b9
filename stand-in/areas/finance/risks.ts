/** Risk warnings on running projects, their tracking notes, and the notices that the parties read. */
import { dictionaries } from '../../dictionaries'
import { bareStep, list, pageOf, type Area } from '../../operations'
import { userNamed, type User } from '../../people'
import { earlier, kind, refuse, take, type Row } from '../../records'
import { day, pretend, soon } from '../../seeds'
import { PARTIES, project } from './financing'

/**
 * Lets the regulator's clerk report a risk on a running project, accept it, follow it up with
 * notes and release it. `report` checks the user and the project and hands the project's parties
 * on to the warning; those parties and the role codes in `ROLE_NAMES` then decide whose company
 * gets a notice. `risksOf` and `flagsOf` answer for a single project and treat a warning as open
 * until it is released. The seeds run through the same functions, from the oldest warning to the
 * newest.
 */
const [NEW, ACCEPTED, RELEASED] = [0, 10, 20]
const [BY_SYSTEM, BY_HAND] = [1, 2]
/**
 * Translates the codes in `ROLE_NAMES` into the keys of `parties`. A code that is absent here
 * addresses nobody.
 */
const ROLES: Record<string, string> = { RZF: 'borrower', ZJF: 'funder', DBF: 'guarantor', JGF: 'regulator', CCF: 'keeper' }

const risk = kind('风险预警', 'RISK_CODE', PARTIES, {
  mark: 'FX',
  seeds: 0,
  states: '0:待处理 10:处理中 20:已解除',
  dictionary: 'finance/风险预警状态',
  steps: [
    [NEW, 'accept', 'regulator clerk', ACCEPTED],
    [ACCEPTED, 'release', 'regulator clerk', RELEASED],
  ],
  // The words are looked up by string, because the source is stored as a number. The same words go
  // out under two field names.
  shown({ DATA_SOURCE }) {
    const words = dictionaries.get('finance/风险预警来源')!.get(String(DATA_SOURCE))
    return { DATA_SOURCE_STR: words, DATA_SOURCE_NAME: words }
  },
})
const note = kind('跟踪记录', 'TRACK_CODE', 'regulator', { seeds: 0 })

const REPORTED = 'RISK_TYPE_CODE RISK_TYPE_NAME RISK_RULE_CODE RISK_RULE_NAME ROLE_NAMES RISK_DATE CONTEXT REMARK'

/**
 * The source defaults to `BY_HAND`, which is what the save operation relies on; the seeds pass it
 * explicitly.
 */
function report(ask: Row, me: User, DATA_SOURCE = BY_HAND) {
  const about = project.read({ PROJECT_CODE: ask.PROJECT_CODE }, me)
  if (about.parties.regulator !== me.company || me.job !== 'clerk') refuse('您没有此操作的权限')
  if (about.STATUS !== 10) refuse('该项目不在执行中')
  // The name comes from the dictionary and not from the request, so code and name agree. A level
  // that the dictionary lacks is refused.
  const LEVEL_NAME = dictionaries.get('finance/风险等级')!.get(String(ask.LEVEL_CODE)) ?? refuse('请选择风险等级')
  const sent = { ...take(REPORTED, ask), ...take('PROJECT_CODE PROJECT_NAME', about), LEVEL_CODE: Number(ask.LEVEL_CODE), LEVEL_NAME }
  const row = risk.add({ ...sent, DATA_SOURCE, CREATE_DATE: soon() }, me, about.parties)
  if (!risk.states.has(String(ask.STATUS))) refuse('请选择状态')
  risk.move(row, Number(ask.STATUS), me)
  return row
}

/**
 * `STATUS_STR` is taken from the shown row at this moment, so a note keeps the state in which it
 * was written even after the warning is released.
 */
function track(row: Row, TRACK_REMARK: string, me: User) {
  const about = take('RISK_CODE PROJECT_CODE PROJECT_NAME STATUS_STR', risk.show(row, me))
  note.add({ ...about, TRACK_REMARK, CREATE_USERNAME: me.name, CREATE_DATE: soon() }, me)
}

/**
 * Guards the detail query and the saving of notes: it finds the warning by its code alone, then
 * demands that the user's company is its regulator. The job is not checked here.
 */
function own(ask: Row, me: User) {
  const row = risk.read({ RISK_CODE: ask.RISK_CODE }, me)
  return row.parties.regulator === me.company ? row : refuse('您没有此操作的权限')
}

/** The warnings that are addressed to the user's company. */
function notices(ask: Row, me: User) {
  // With `RZF,ZJF,CCF` the borrower, funder and keeper of that project match. The codes must be
  // separated by bare commas, since a space would become part of the code.
  const told = risk.all.filter(row => row.ROLE_NAMES.split(',').some((role: string) => row.parties[ROLES[role]!] === me.company))
  const rows = told.map(row => ({
    ...take(
      'RISK_CODE STATUS_STR LEVEL_CODE LEVEL_NAME RISK_TYPE_NAME RISK_RULE_NAME PROJECT_CODE PROJECT_NAME CREATE_DATE',
      risk.show(row, me),
    ),
    WARN_NOTICE_DATE: row.CREATE_DATE,
    WARN_NOTICE_CONTENT: row.CONTEXT,
  }))
  return pageOf(ask, me, rows)
}

/** A project's open risks or, with `over`, its released ones. */
export const risksOf = ({ PROJECT_CODE }: Row, over: boolean, me: User) =>
  risk.all
    .filter(row => row.PROJECT_CODE === PROJECT_CODE && over === (row.STATUS === RELEASED))
    .map(row => risk.show(over ? { ...row, HANDLE_FLAG: 0, NEW_WARN_LEVEL_NAME: '无风险', REMARK: row.RELEASE_REMARK } : row, me))

/**
 * These are values of `RISK_RULE_CODE`. The seeds also use rule 2, which raises no flag.
 */
const [PRICE_FALLEN, OVERDUE] = ['1', '3']
/** A project is flagged while it has an open risk of overdue repayment or of a fallen price. */
export function flagsOf({ PROJECT_CODE }: Row) {
  // Accepted warnings still count, since only a release ends them. The code is compared as a
  // string, so 3 and `3` are the same.
  const has = (rule: string) =>
    risk.all.some(row => row.PROJECT_CODE === PROJECT_CODE && row.STATUS !== RELEASED && String(row.RISK_RULE_CODE) === rule)
  // The two flags have different values when set: a project whose one open warning has rule 1 gets
  // `OVERDUE_FLAG` 0 and `PRICE_CHANGE_FLAG` 2.
  return { OVERDUE_FLAG: has(OVERDUE) ? 1 : 0, PRICE_CHANGE_FLAG: has(PRICE_FALLEN) ? 2 : 0 }
}

/**
 * The order within each entry must match the destructuring in the seeds: type code, type name,
 * rule code, rule name, text.
 */
const happenings = [
  ['1', '价格风险', PRICE_FALLEN, '价格跌幅超过警戒线', '质押货物市场价较质押价下跌11.2%，请在3个工作日内补足保证金。'],
  ['2', '仓储风险', '2', '库存低于质押量', '盘点重量为质押重量的97.4%，请核对出入库记录。'],
  ['3', '信用风险', OVERDUE, '还款逾期', '本期利息已逾期3天，请尽快归还。'],
]

earlier(() => {
  const me = userNamed('regulator')
  // At least one project must pass this filter, or `i % lent.length` below is NaN and the lookup
  // fails.
  const lent = project.all.filter(row => row.STATUS === 10 && row.LOANED_AMOUNT).slice(0, 5)
  for (let i = 0; i < 13; i++) {
    const [RISK_TYPE_CODE, RISK_TYPE_NAME, RISK_RULE_CODE, RISK_RULE_NAME, CONTEXT] = happenings[i % 3]!
    // The first warning lies 14 × 7.3 = 102.2 hours back and the last, with `i` at 12, 14.6 hours.
    pretend(Date.now() - (14 - i) * 7.3 * 3_600_000)
    const sent = {
      PROJECT_CODE: lent[i % lent.length]!.PROJECT_CODE,
      RISK_TYPE_CODE,
      RISK_TYPE_NAME,
      RISK_RULE_CODE,
      RISK_RULE_NAME,
      CONTEXT,
      ROLE_NAMES: i % 3 === 2 ? 'RZF,ZJF,DBF' : 'RZF,ZJF,CCF',
      LEVEL_CODE: ((i % 4) + 1) * 10,
      RISK_DATE: day(),
      STATUS: NEW,
    }
    const row = report(sent, me, i % 3 === 1 ? BY_HAND : BY_SYSTEM)
    // Warnings 10 to 12 stay new, 5 to 9 end as accepted with a note, and 0 to 4 are released as
    // well, so each state has examples.
    if (i >= 10) continue
    risk.do('accept', row, me)
    track(row, '已电话通知融资方，对方承诺三日内处理', me)
    if (i < 5) risk.do('release', row, me, { RELEASE_DATE: day(), RELEASE_REMARK: '经复核，风险已消除', IS_RECHECK: '0' })
  }
})

/**
 * The operation called `secure` performs the `release` step with three fields of the request.
 * Notes can be added but not edited, so a request that carries a MID is refused.
 */
export const risks: Area = {
  'com.quorin.scf.manage.mobile.risk.manage.list': list('data.page', risk, 'regulator'),
  'com.quorin.scf.manage.mobile.risk.manage.detail': (ask, me) => ({ data: risk.show(own(ask, me), me) }),
  'com.quorin.scf.manage.mobile.risk.manage.save': (ask, me) => void report(ask, me),
  'com.quorin.scf.manage.mobile.risk.manage.accept': bareStep(risk, 'accept'),
  'com.quorin.scf.manage.mobile.risk.manage.secure': (ask, me) =>
    void risk.do('release', risk.one(ask, me), me, take('RELEASE_DATE RELEASE_REMARK IS_RECHECK', ask)),
  'com.quorin.scf.manage.mobile.risk.manage.track.save': (ask, me) =>
    ask.MID ? refuse('跟踪记录不能修改') : track(own(ask, me), ask.TRACK_REMARK, me),
  'com.quorin.scf.manage.mobile.risk.manage.track.list': list('data.page', note, 'regulator'),

  'com.quorin.scf.client.mobile.finance.risk.warn.list': (ask, me) => ({ data: notices(ask, me) }),
  'com.quorin.scf.manage.mobile.rc.risk.warn.notice.detail.main': (ask, me) => ({ page: notices(ask, me) }),
}
