/** The receipt and the bank accounts of an application are chosen in sheets. */
import { is } from '@/checks'
import { countWeight } from '@/format'
import { say } from '@/phone/messages'
import { chooseRows, type Operation, type Row } from '@/ui'
import { financeApply } from '../api'

/** The server decides how many receipts make a page. */
const receipts: Operation = ({ keyword, pageNumber, totalPage } = {}, ...callbacks) =>
  financeApply.getWarehouseReceiptList({ keyword, pageNumber, totalPage }, ...callbacks)

/**
 * Resolves to the chosen row, or to undefined both when the sheet gives no answer and when nothing
 * was ticked.
 */
export async function chooseReceipt() {
  const chosen = await chooseRows({
    title: '请选择仓单',
    from: { ask: receipts, search: ['keyword', '仓单编号/仓单名称'], paging: 'numberRecord' },
    one: true,
    optional: true,
    lines: [
      { label: '仓单编号', value: 'CODE' },
      { label: '仓单名称', value: 'NAME' },
      { label: '仓库', value: 'WAREHOUSE_NAME' },
      { label: '仓单量', value: ({ AMOUNT_INFO }) => countWeight(AMOUNT_INFO, 'GOODS_COUNT', 'GOODS_WEIGHT', 3) },
    ],
  })
  // An empty array means a confirmed choice of nothing, which deserves a hint; undefined passes in
  // silence.
  if (chosen && !chosen.length) say('请选择仓单')
  return chosen?.[0]
}

/**
 * The keys are also the prefixes of the form's fields, such as `LOAN_ACCOUNT`.
 */
const ACCOUNT_TYPES = { LOAN: 2, REPAY: 3 }

/** To untick the present account takes it out of the application. */
export async function chooseAccount(form: Row, use: 'LOAN' | 'REPAY') {
  const asked = { TYPE: ACCOUNT_TYPES[use], BANK_CODE: form.BANK_CODE }
  const isPresent = (row: Row) => is(row.ACCOUNT_CODE, form[`${use}_ACCOUNT`])
  // Tells unticking from never having seen the account. Without it, confirming before the list has
  // come, or where the list lacks the account, would erase it.
  let wasTicked = false
  const chosen = await chooseRows({
    title: '选择银行账号',
    from: { ask: (_, ...callbacks) => financeApply.getAcountList(asked, ...callbacks), once: true },
    one: true,
    optional: true,
    // Asked for each row, so `||=` keeps a match that later rows don't repeat.
    already(row) {
      wasTicked ||= isPresent(row)
      return isPresent(row)
    },
    lines: [
      { label: '银行名称', value: 'BANK_NAME' },
      { label: '账户类型', value: 'TYPE_STR' },
      { label: '开户账号', value: 'ACCOUNT_CODE' },
      { label: '开户名称', value: 'ACCOUNT_NAME' },
      { label: '开户行名称', value: 'BANK_ACCOUNT_NAME' },
      { label: '开户行行号', value: 'CNAPS_CODE' },
    ],
  })
  // An empty choice yields `{}`, whose missing fields become '' below.
  const [account = {}] = chosen ?? []
  // Nothing changes without an answer, for the same account, or for an empty choice when the
  // present account was never offered.
  if (!chosen || isPresent(account) || !(chosen.length || wasTicked)) return
  // The four fields change together, so that no bank of a former account stays beside a new
  // number.
  form[`${use}_ACCOUNT`] = account.ACCOUNT_CODE ?? ''
  form[`${use}_ACCOUNT_NAME`] = account.ACCOUNT_NAME ?? ''
  form[`${use}_OPEN_BANK`] = account.BANK_ACCOUNT_NAME ?? ''
  form[`${use}_OPEN_BANK_NO`] = account.CNAPS_CODE ?? ''
  if (!chosen.length) say(use === 'LOAN' ? '已清除放款账号' : '已清除还款账号')
}
