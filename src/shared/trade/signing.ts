/**
 * How traders seal a document. The server names the seals to choose from, or at once the page to sign on. That page lies outside the app
 * and reports nothing back, so the user says when it is done.
 */
import { reactive } from 'vue'
import { is } from '@/checks'
import { choose, stillHere, type PagePath } from '@/navigation'
import { transactionSynergy } from '@/protocol/trade'
import { user } from '@/session'
import { pick } from '@/ui/form/fields'
import { onCodeZero } from '@/ui/page/success'
import { sheet } from '@/ui/sheets/sheets'
import type { Row } from '@/ui/screen'
import FormSheet from '@/ui/sheets/FormSheet.vue'

/** What is sealed: a contract, or one attachment of a bill. */
export interface SigningTarget {
  /** The bill's number and its type. */
  code: string
  type: string
  dept?: string
  /** The attachment's id. */
  file?: string
  /** Which side's papers of a delivery these are: 0 and 1 are sides, an empty text is none. */
  side?: number | string
}

/** "签章". Resolves when the user is back from the signing page, or has cancelled the choice of a seal. */
export async function sign({ code, type, dept, file, side }: SigningTarget) {
  const page: PagePath = file ? '/pages/apps/sellerDelivery/deliverySign' : '/pages/apps/buyerContract/contractSign'
  const query = { SCONTRACT_BILLCODE: code, BILLTYPE_CODE: type, ISTYPE: side, PKID: file, DEPT_CODE: dept }
  const asked = {
    SCONTRACT_BILLCODE: code,
    billCode: code,
    BILLTYPE_CODE: type,
    proId: 'com.quorin.zod.qvcm.common',
    COMPANY_NAME: user().memberName,
    PKID: file,
    ISTYPE: side === '' ? undefined : side,
  }
  const isHere = stillHere()
  await transactionSynergy.getBuyerContractRealQzSelect(asked, async answer => {
    if (!is(answer.code, 0) || !isHere()) return
    const { data } = answer
    if (!Array.isArray(data)) return choose(page, { ...query, IS_SIGN: '1', url: data })
    const rowData = await chooseSeal(data)
    if (rowData) await choose(page, { ...query, IS_SIGN: '0', rowData })
  })
}

/** No seal is preselected, even if there is only one. */
async function chooseSeal(seals: Row[]) {
  const from = seals.map(seal => ({ ...seal, name: seal.SEAL_NAME, code: String(seal.SEAL_ID) }))
  const chosen = await sheet<Row>(FormSheet, {
    title: '签章人',
    row: reactive({}),
    fields: [pick('选择签章人', ['SEAL_NAME', 'SEAL_ID'], from, { must: true, hint: '请选择签章人' })],
    action: { text: '确认', checks: [['SEAL_NAME', '请选择签章人']], run: () => true },
  })
  return chosen && seals.find(seal => is(seal.SEAL_ID, chosen.SEAL_ID))
}

export const SIGNED = '是否确认签章完成？'
/** Runs after the user confirms "签章完成". Returns true if the server accepts the document as sealed. */
export async function signed({ code, type, file }: SigningTarget) {
  let accepted = false
  const record = { BILL_NO: code, BILL_TYPE_CODE: type, FILE_ID: file }
  await transactionSynergy.getBuyerContractRealQzSuccess(
    record,
    onCodeZero(() => (accepted = true)),
  )
  return accepted
}
