/**
 * How a logistics bill is signed: a contract, its change or a delivery receipt. The server names the signer, or the user chooses a seal;
 * then the signing page starts the signing. Each attempt keeps its own request, so no response or choice can reach another bill.
 */
import { is } from '@/checks'
import { fieldsOf } from '@/format'
import { open, stillHere, type PagePath } from '@/navigation'
import { sheet, sure, type Operation, type Row } from '@/ui'
import SealSheet from './SealSheet.vue'

export interface SigningRules {
  /** The bill's name in the confirmation dialog. */
  name: string
  /** The field of its number. */
  key: string
  /** Overrides the row's BILLTYPE_CODE. */
  type?: string
  client: { queryFileState: Operation; checkSignStatus: Operation }
  page: PagePath
  create: Operation
  /** The request fields that identify the bill to `create`: `named` if the server named the signer, `chosen` if the user chose a seal. */
  named: string[]
  chosen: string[]
}

const SIGNER = ['SEAL_USER_NAME', 'SEAL_USER_MOBILE']
const SEAL = ['SEAL_ID', 'SEAL_NAME', 'SEAL_TYPE', ...SIGNER, 'SEAL_CATEGORY_NAME']

/** Returns the handler of the "签章" action. The seal last chosen on this screen is preselected. */
export function useSigning({ name, key, type, client, page, create, named, chosen }: SigningRules) {
  let lastSeal: Row | undefined

  // The signer's name and phone number are passed inside a closure, so they can never end up in a URL.
  function toPage(record: Row) {
    const ask: Operation = (_, success, failure) => create(record, success, failure)
    open(page, { ask })
  }

  async function chooseSigner(request: Row, { IS_SIGN, ...signer }: Row) {
    if (is(IS_SIGN, 1)) return toPage({ ...fieldsOf(request, named), ...fieldsOf(signer, SIGNER) })
    const seal = await sheet<Row>(SealSheet, {
      request: { ...request, IS_SIGN },
      earlier: lastSeal,
      onChoose: (seal: Row) => (lastSeal = seal),
    })
    if (seal) toPage({ ...fieldsOf(request, chosen), ...fieldsOf(seal, SEAL) })
  }

  return async (bill: Row) => {
    const [code, billType] = [bill[key], type ?? bill.BILLTYPE_CODE]
    if (!(await sure(`是否为${name} ${code} 签章？`, { title: '确认签章' }))) return
    const started = {
      BILLTYPE_CODE: billType,
      [key]: code,
      billCode: code,
      proId: 'com.quorin.zod.qvcm.common',
      DEPT_CODE: bill.DEPT_CODE,
      BILL_NO: code,
      BILL_TYPE_CODE: billType,
    }
    const isHere = stillHere()
    await client.queryFileState(started, ({ data }) => {
      if (data?.orgCode === undefined) return
      const request = { ...started, ORG_CODE: data.orgCode }
      return client.checkSignStatus(request, ({ data }) => isHere() && chooseSigner(request, data?.result ?? {}))
    })
  }
}
