/** How contracts and their changes are signed, and how far that has come. */
import { say } from '@/phone/messages'
import { waybillReceipt } from '@/shared/logistics/api'
import type { SigningRules } from '@/shared/logistics/signing'
import { sure, type Row } from '@/ui'
import { contractList } from './api'

export const [OUR_TURN, THEIR_TURN, SIGNED] = [4, 3, 10]
export const sealStates = [
  { text: '待我方签署', SEAL_STATE: OUR_TURN },
  { text: '待对方签署', SEAL_STATE: THEIR_TURN },
  { text: '双方已签署', SEAL_STATE: SIGNED },
]

const BILL = ['BILLTYPE_CODE', 'BILL_TYPE_CODE', 'BILL_NO']

export const contractSigning: SigningRules = {
  name: '合同',
  key: 'CONTRACT_BILLCODE',
  client: contractList,
  page: '/pages/apps/multipleOperations/contractManagement/openQySignWin',
  create: contractList.createSignContract,
  named: BILL,
  chosen: ['CONTRACT_BILLCODE', ...BILL, 'DEPT_CODE'],
}
export const changeSigning: SigningRules = {
  name: '合同',
  key: 'CHANGE_CODE',
  type: 'BT1710',
  client: waybillReceipt,
  page: '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin',
  create: contractList.createSignChangeContract,
  named: BILL,
  chosen: ['CHANGE_CODE', ...BILL, 'DEPT_CODE'],
}

/** The user confirms that the bill is signed. It moves to another tab the next time the list loads. */
const completing = (name: string, key: string, BILL_TYPE_CODE: string) => async (bill: Row) => {
  if (await sure(`是否完成${name} ${bill[key]}？`, { title: '确认签署完成' }))
    await contractList.signContractComplete({ BILL_NO: bill[key], BILL_TYPE_CODE }, () => say('签署完成'))
}
export const completeContract = completing('合同单据', 'CONTRACT_BILLCODE', 'BT1701')
export const completeChange = completing('合同变更单据', 'CHANGE_CODE', 'BT1710')
