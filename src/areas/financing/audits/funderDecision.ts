/** A funder passes an application with the amount and the period that it grants, and signs. A guarantor only passes. Both may reject. */
import { isNull } from '@/checks'
import { money } from '@/format'
import { explainAtOnce } from '@/protocol/request'
import { idsOf, supply, toSigning, useFunderRole, versionOf, type SigningIds } from '@/shared/finance'
import { afterSuccess, onCodeZero, text, type Check, type Row } from '@/ui'

const LIST = '/pages/apps/supply/financing/project/indexZj'

const GRANTED: [key: string, form: RegExp, missing: string, wrong: string][] = [
  ['PROJECT_FINANCE_AMOUNT', /^[1-9]\d*(\.\d{1,2})?$/, '请输入实际融资金额', '实际融资金额格式错误，请输入数字，保留两位小数'],
  ['USAGE_CYCLE', /^[1-9]\d*$/, '请输入用款周期', '用款周期格式错误，请输入整数'],
]
/** Validates the amount and the period that a funder has typed; returns the first error. */
export function faultOfGrant(row: Row) {
  for (const [key, form, missing, wrong] of GRANTED)
    if (!form.test(row[key])) return { message: isNull(row[key]) ? missing : wrong, row, key }
}

export function useFunderDecision() {
  const { role, signs, askSignedAudit } = useFunderRole('funderRoleId,superviseCostDayRate')
  const granted: Check = form => (signs(form) ? faultOfGrant(form) : undefined)
  /** The ids of the last contract created from this page: a decision without signing sends them too. */
  let contract: SigningIds = {}

  const verdictOn = (application: Row, { STATUS, REMARK, PROJECT_FINANCE_AMOUNT }: Row) => ({
    ...versionOf(application),
    STATUS,
    FUNDER_AUDIT_REMARK: REMARK,
    PROJECT_FINANCE_AMOUNT,
  })

  function sign(application: Row, form: Row) {
    const verdict = { ...verdictOn(application, form), USAGE_CYCLE: form.USAGE_CYCLE }
    const goOn = toSigning('/pages/apps/supply/financing/project/sign', {
      save: (ids, saved) => supply.financeApplyAuditSave({ ...verdict, ...ids }, onCodeZero(saved)),
      question: '是否确认提交？',
      list: LIST,
      listQuery: { isRepresentative: 1 },
      pause: 1000,
    })
    const made = onCodeZero(answer => {
      contract = idsOf(answer.data?.signData)
      return goOn(answer)
    })
    return supply.auditContractLockSignCreate({ projectCode: application.PROJECT_CODE }, made, explainAtOnce)
  }

  const audit = (application: Row) =>
    askSignedAudit({
      form: { STATUS: '', REMARK: '', PROJECT_FINANCE_AMOUNT: '', USAGE_CYCLE: '' },
      fields: [
        text('实际融资金额', 'PROJECT_FINANCE_AMOUNT', { must: true, when: signs, keys: 'decimal', unit: '元' }),
        text('用款周期', 'USAGE_CYCLE', { must: true, when: signs, keys: 'numeric', unit: '天' }),
      ],
      checks: [granted],
      signingQuestion: form => `本笔业务实际融资金额${money(form.PROJECT_FINANCE_AMOUNT)}元，用款周期${form.USAGE_CYCLE}天，是否确认？`,
      sign: form => sign(application, form),
      send: (form, saved) => supply.financeApplyAuditSave({ ...verdictOn(application, form), ...contract }, saved, explainAtOnce),
      after: afterSuccess(LIST, 600),
    })

  return { role, audit }
}
