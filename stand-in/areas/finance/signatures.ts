/** Back from the signing page, the app asks whether the contract was signed there. */
import type { Area, Operation } from '../../operations'
import { signedBill } from '../../signing'

const signCheck: Operation = ({ contractId }, me) => ({ signStatus: signedBill(contractId, me) !== undefined })

export const signatures: Area = {
  'com.quorin.scf.client.mobile.contract.lock.sign.check': signCheck,
  'com.quorin.scf.client.mobile.apply.contract.lock.check': signCheck,
}
