/** The sheet in which a bill is passed, rejected or voided, and the one that shows an audit's result. */
import { nextTick, reactive, watch } from 'vue'
import { is } from '@/checks'
import { moment } from '@/format'
import { pages, top, type Page } from '@/navigation'
import type { Answer } from '@/protocol/request'
import { FormSheet, blankWhenEmpty, fieldCheck, radio, sheet, textarea, type Check, type Field, type Line, type Of, type Row } from '@/ui'
import LinesSheet from './LinesSheet.vue'

export interface Decision {
  title: string
  /** The form's values. Pass your own reactive record to keep them from one opening to the next. */
  form?: Row
  fields: (Line | Field)[]
  checks?: Check[]
  question?: string | Of<string | undefined>
  /** The labels of the save button (default "保存") and of the button that closes the sheet (default "关闭"). */
  button?: string | Of<string>
  no?: string
  /** The button is offered only while this holds. */
  when?: Of
  /** Sends the form, or leads on to a signing. The sheet stays, with all that was typed, until `saved` is called. */
  send(form: Row, saved: (answer?: Answer) => void): unknown
  /** What follows the save: `afterSuccess(…)`. */
  after?(answer: Answer): unknown
}

/** Resolves when the sheet is dismissed or, after a save, when `after` has finished. */
export async function decide(decision: Decision) {
  const { title, form: given = {}, fields, when, checks, question, button = '保存', no = '关闭', send, after } = decision
  const page = top.value!
  const form = reactive(given)
  let following: Promise<unknown> | undefined
  const action = {
    get text() {
      return typeof button === 'string' ? button : button(form)
    },
    when,
    checks,
    question,
    async run() {
      await send(form, answer => void (following = Promise.resolve(after?.(answer))))
      return !!following
    },
  }
  // Opening a signing page closes the sheet. Reopen it, as it was, when the user comes back.
  do await sheet(FormSheet, { title, row: form, fields, action, no })
  while (!following && top.value !== page && (await returnsTo(page)))
  await following
}

/** Waits until a covered page is on top again, or closed. */
async function returnsTo(page: Page) {
  const settled = () => top.value === page || !pages.includes(page)
  if (!settled()) await new Promise(resolve => watch(settled, resolve, { once: true }))
  await nextTick()
  return top.value === page
}

export const passes = (form: Row) => is(form.STATUS, 1)
const rejects = (form: Row) => is(form.STATUS, 0)
const verdictWord = (form: Row) => (passes(form) ? '通过' : '驳回')

const VERDICTS = [
  { name: '通过', code: '1' },
  { name: '驳回', code: '0' },
]
/** Fills `STATUS` with "1" or "0". */
export const verdictField = (label = '审核') => radio(label, ['', 'STATUS'], VERDICTS, { must: true })
/** Fills `REMARK`, which a rejection must have. */
export const remarkField = (label = '说明', options?: Partial<Field>) =>
  textarea(label, 'REMARK', { hint: '请输入说明', max: 250, must: rejects, ...options })
const verdictChecks = (noRemark = '请输入说明'): Check[] => [
  ['STATUS', '请选择审核结果'],
  fieldCheck('REMARK', (remark, form) => rejects(form) && !remark, noRemark),
]

/** The standard decisions need only `send` and `after`; any other option overrides the default. */
type Usual = Pick<Decision, 'send'> & Partial<Decision>

/** Pass or reject: the form has `STATUS` and `REMARK`. */
export const askAudit = (decision: Usual) =>
  decide({
    title: '审核',
    form: { STATUS: '', REMARK: '' },
    fields: [verdictField(), remarkField()],
    checks: verdictChecks(),
    question: '是否确认保存？',
    ...decision,
  })

export const auditQuestion = (form: Row) => `是否确认审核${verdictWord(form)}`

/** The audit of funders and guarantors. Their own fields stand between verdict and remark; their own checks come last. */
export const askFunderAudit = ({ fields = [], checks = [], ...decision }: Usual) =>
  askAudit({
    fields: [verdictField(), ...fields, remarkField('审核说明', { hint: '请输入审核说明', max: undefined })],
    checks: [...verdictChecks('请输入审核说明'), ...checks],
    question: auditQuestion,
    no: '取消',
    ...decision,
  })

/** An audit of a payment or an invoice, where the question names the verdict. */
export const askConfirmation = (decision: Usual) =>
  askAudit({ fields: [verdictField('确认状态'), remarkField('确认说明')], question: form => `是否确认${verdictWord(form)}？`, ...decision })

/** Asks only for the reason of a rejection: the form has `REMARK`. */
export const askRejection = (decision: Usual) =>
  decide({
    title: '驳回',
    form: { REMARK: '' },
    fields: [remarkField('说明', { must: true })],
    checks: [['REMARK', '请输入说明']],
    question: '是否确认保存？',
    ...decision,
  })

export const showLines = (title: string, row: Row, lines: Line[]) => void sheet(LinesSheet, { title, row, lines })

/** Who audited a bill, when and why. Each party has its own three fields: "FUNDER_AUDIT" names `FUNDER_AUDIT_USERNAME` and so on. */
export function showAuditResult(row: Row, stem = 'AUDIT', who = `${stem}_USERNAME`) {
  const lines = [
    { label: '审核人', value: who },
    { label: '审核时间', value: `${stem}_DATE`, as: auditTime },
    { label: '审核说明', value: `${stem}_REMARK` },
  ]
  showLines('审核结果', row, blankWhenEmpty(lines))
}

/** The time comes as a date string or as milliseconds, which may be a number or a string. */
const auditTime = (time: unknown) => moment(/^\d{11,}$/.test(String(time)) ? Number(time) : time)
