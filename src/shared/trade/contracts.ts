/** This side's actions on a trade contract: confirm or reject it in seal state 2, seal it in state 4. */
import { reactive } from 'vue'
import { is } from '@/checks'
import type { Tone } from '@/format'
import { stillHere } from '@/navigation'
import { openFileNew } from '@/phone/files'
import type { Operation } from '@/protocol/request'
import { transactionSynergy } from '@/protocol/trade'
import { textarea, radio } from '@/ui/form/fields'
import { afterSuccess, fieldCheck, sheet } from '@/ui'
import type { Action, Row } from '@/ui/screen'
import FormSheet from '@/ui/sheets/FormSheet.vue'
import { SIGNED, sign, signed } from './signing'

interface Confirmation {
  /** The contract's number and its bill type. */
  code: string
  type: string
  /** The callback that reloads afterwards. */
  after: () => unknown
  /** Contract changes are confirmed through a different operation. */
  save?: Operation
  /** Milliseconds between "操作成功" and the reload. */
  pause?: number
}

const isRejected = (row: Row) => is(row.CUST_CONFIRM_STATUS, 2)

/** Shows the contract's file and takes the answer: "确认", or "拒绝" with its reason. */
export async function confirmContract({ code, type, after, save = transactionSynergy.getBuyerContractQrSave, pause = 100 }: Confirmation) {
  const isHere = stillHere()
  let file: Row | undefined
  await transactionSynergy.getBuyerContractQrTc({ SCONTRACT_BILLCODE: code, BILLTYPE_CODE: type }, ({ data }) => void (file = data ?? {}))
  if (!file || !isHere()) return
  await sheet(FormSheet, {
    title: '合同确认',
    row: reactive({ ...file, CUST_CONFIRM_STATUS: '1', CUST_REJECT_REASON: '' }),
    fields: [
      radio(
        '确认状态',
        ['', 'CUST_CONFIRM_STATUS'],
        [
          { name: '确认', code: '1' },
          { name: '拒绝', code: '2' },
        ],
        { must: true },
      ),
      textarea('原因说明', 'CUST_REJECT_REASON', { must: isRejected, max: 50 }),
      { label: '合同附件', value: 'FILE_NAME', tap: ({ URL, FILE_NAME }: Row) => openFileNew(URL, FILE_NAME) },
    ],
    action: {
      text: '确认',
      checks: [fieldCheck('CUST_REJECT_REASON', (reason, row) => isRejected(row) && !reason, '请输入原因说明')],
      run: async ({ CUST_CONFIRM_STATUS, CUST_REJECT_REASON }) => {
        let answered = false
        const close = () => {
          answered = true
          after()
        }
        await save({ CUST_CONFIRM_STATUS, CUST_REJECT_REASON, BILLCODE: code, BILLTYPE: type }, afterSuccess(close, pause))
        return answered
      },
    } satisfies Action,
  })
}

/** "签章", "签章完成" and "确认" on a card. `number` names the field with the contract's number, which differs between lists. */
export function contractActions(number: string, { after, ...answer }: Pick<Confirmation, 'after' | 'save' | 'pause'>): Action[] {
  const target = (row: Row) => ({ code: row[number], type: row.BILLTYPE_CODE, dept: row.DEPT_CODE })
  const waitsForSeal = (row: Row) => is(row.SEAL_STATE, 4)
  const reportSigned = async (row: Row) => {
    const reload = afterSuccess(after)
    if (await signed(target(row))) await reload()
  }
  return [
    { text: '签章', when: waitsForSeal, run: row => sign(target(row)) },
    { text: '签章完成', when: waitsForSeal, question: SIGNED, run: reportSigned },
    { text: '确认', main: true, when: row => is(row.SEAL_STATE, 2), run: row => confirmContract({ ...target(row), after, ...answer }) },
  ]
}

/** The colour of SEAL_STATESTR. */
export const sealTone = ({ SEAL_STATE }: Row): Tone => (is(SEAL_STATE, 10) ? 'done' : is(SEAL_STATE, 6) ? 'rejected' : 'waiting')
