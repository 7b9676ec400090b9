/** The signing of contracts, their changes and delivery receipts. "buyer" picks one of its seals; other companies get a fixed signer. */
import type { Area, Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, type Kind, type Row } from '../../records'
import { signingPage } from '../../signing'
import { deliveryReceipt, sealOf } from './delivery-receipts'
import { contractChange, freightContract, OUR_TURN, SIGNED } from './freight-contracts'

/**
 * An empty list is a signal, not an error: `signStatus` and `create` take it to mean that the
 * company has no choice of seal.
 */
const sealsOf = (me: User) =>
  me.company !== 'buyer'
    ? []
    : [
        { SEAL_ID: 'YZ01', SEAL_TYPE: 'ENTERPRISE', SEAL_NAME: '合同专用章', SEAL_USER_NAME: me.name, SEAL_USER_MOBILE: me.mobile },
        { SEAL_ID: 'YZ02', SEAL_TYPE: 'ENTERPRISE', SEAL_NAME: '物流业务章', SEAL_USER_NAME: '罗佳', SEAL_USER_MOBILE: '13800000021' },
      ].map(seal => ({ ...seal, SEAL_CATEGORY_NAME: '企业印章' }))

/**
 * Each operation passes the kinds that it accepts, so a valid type of bill is still refused at the
 * wrong operation.
 */
const kindOf = (type: unknown, among: Kind[]) => among.find(kind => kind.is.type === type) ?? refuse('单据类型有误')

/** The number of the bill that is named, if it waits for this company's seal. */
function toSign({ BILLTYPE_CODE, BILL_NO }: Row, me: User, among: Kind[]): string {
  const kind = kindOf(BILLTYPE_CODE, among)
  const bill = kind.read({ BILL_NO }, me)
  // Receipts are refused once `sealOf` says they are signed. The other kinds must be exactly at
  // OUR_TURN, so they are refused both before and after this company's turn.
  if (kind === deliveryReceipt ? sealOf(bill) === SIGNED : bill.SEAL_STATE !== OUR_TURN) refuse(`该${kind.name}无需我方签章`)
  if (kind === contractChange && !bill.IS_SUBMIT_FLAG) refuse('请先提交变更单')
  return BILL_NO
}

const fileState =
  (...among: Kind[]): Operation =>
  (ask, me) => {
    // Called for its refusals only; the returned number isn't used.
    toSign(ask, me, among)
    return { orgCode: 'O02' }
  }

const signStatus =
  (...among: Kind[]): Operation =>
  (ask, me) => {
    toSign(ask, me, among)
    if (!ask.ORG_CODE) refuse('签章机构不能为空')
    // IS_SIGN 0 goes to companies with seals to choose from. With 1 the signer is already settled,
    // and the user's own name and mobile are sent along.
    return { result: sealsOf(me).length ? { IS_SIGN: 0 } : { IS_SIGN: 1, SEAL_USER_NAME: me.name, SEAL_USER_MOBILE: me.mobile } }
  }

const create =
  (kind: Kind): Operation =>
  (ask, me) => {
    const seals = sealsOf(me)
    // A mobile number is required in both cases, a seal only if the company has some, and then it
    // must be one of its own.
    if (!ask.SEAL_USER_MOBILE || (seals.length && !seals.some(seal => seal.SEAL_ID === ask.SEAL_ID))) refuse('签章人信息有误')
    return { data: { signUrl: signingPage(toSign(ask, me, [kind]), me) } }
  }

export const seals: Area = {
  'com.quorin.zod.lytmsxt.wx.contract.queryFileState': fileState(freightContract),
  'com.quorin.zod.lytmsxt.wx.queryFileState': fileState(contractChange, deliveryReceipt),
  'com.quorin.zod.lytmsxt.wx.sign.contract.checkSignStatus': signStatus(freightContract),
  'com.quorin.zod.lytmsxt.wx.sign.change.checkSignStatus': signStatus(contractChange, deliveryReceipt),
  'com.quorin.zod.lytmsxt.wx.sign.selectSealUseWin': (_, me) => ({ list: sealsOf(me) }),
  'com.quorin.zod.lytmsxt.wx.contract.createSignContract': create(freightContract),
  'com.quorin.zod.lytmsxt.wx.change.createSignContract': create(contractChange),
  'com.quorin.zod.lytmsxt.wx.createSignReceipt': create(deliveryReceipt),
  'com.quorin.zod.lytmsxt.wx.signComplete': (ask, me) => {
    const kind = kindOf(ask.BILL_TYPE_CODE, [freightContract, contractChange])
    // The bill is fetched for this user before the action, so `do` works on a row that `one` has
    // found for them.
    kind.do('seal', kind.one(ask, me), me)
  },
}
