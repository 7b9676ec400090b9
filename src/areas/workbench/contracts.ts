/** Contracts of all business: on their way to taking effect, being changed, and all together. */
import { trim } from '@/checks'
import { formatTimeYMD, quantity, toneOf, yuan } from '@/format'
import { codes } from '@/protocol/lists'
import { dates, numbers, pick, text, type Action, type Line, type Operation, type Row } from '@/ui'
import { contractActions, sealTone, showContractFiles } from '@/shared/trade'
import { customer } from './api'
import { ddTagClass, flagClass, tagged } from './tags'
import { business, isTrade, type Worklist } from './worklist'

/** A contract change has different field names from the contract itself. */
interface Names {
  /**
   * The number of the business order: PURCHASE_BILLCODE on a contract, BUSINESS_BILLCODE on a
   * change.
   */
  order: string
  /**
   * Label first, then field: the pair is spread straight into `text`, so its order must match
   * those parameters.
   */
  own: [label: string, field: string]
  others: string
  day: [label: string, field: string]
  /** The number under which its files are kept. */
  filed: string
}
const inForce: Names = {
  order: 'PURCHASE_BILLCODE',
  own: ['合同号', 'CONTRACT_OTHERCODE'],
  others: 'GOODS_CONTRACT',
  day: ['签订日期', 'CONTRACT_DATE'],
  filed: 'GOODS_CONTRACT',
}
/**
 * `filed` cannot be derived from the other names: here it is the same field as `own`, while in
 * `inForce` it is the same field as `others`.
 */
const changed: Names = {
  order: 'BUSINESS_BILLCODE',
  own: ['变更合同号', 'CHANGE_CODE'],
  others: 'GOODS_CONTRACTOLD',
  day: ['变更日期', 'CHANGE_DATE'],
  filed: 'CHANGE_CODE',
}

/**
 * Decides about attachments, foot and actions, so a contract of other business is listed without
 * them.
 */
const isOfTrade = ({ BIZ_TYPE }: Row) => isTrade(BIZ_TYPE)

/**
 * Builds the same list for either set of names. Fields written out here, such as CREATE_BILLCODE
 * and SEAL_STATE, have to be named alike in contracts and changes; one that differs belongs in
 * `Names`.
 */
const contracts = (ask: Operation, { order, own, others, day: [dated, day], filed }: Names): Worklist => ({
  ask,
  search: ['CREATE_BILLCODE', '请输入总订单编号'],
  filters: [
    text('总订单编号', 'CREATE_BILLCODE'),
    pick('业务类型', ['BIZ_TYPE_NAMES', 'BIZ_TYPE'], codes.getBIZ_TYPE, { pageSize: 50 }),
    text('业务订单号', order),
    text(...own),
    text('对方合同号', others),
    pick('合同状态', ['SEAL_STATESTR', 'SEAL_STATE'], codes.contractStatus, { pageSize: 50 }),
    text('结算单位', 'ORG_NAME'),
    pick('结算方式', ['DD_TYPE_DELIVERY_STR', 'DD_TYPE_DELIVERY'], codes.DD_TYPE_DELIVERYList, { pageSize: 50 }),
    numbers('合同金额区间', 'DATA_INMONEY', { hint: '金额', clean: trim }),
    numbers('合同数量区间', 'GOODS_WEIGHT', { hint: '数量', clean: trim }),
    dates(dated, day),
  ],
  parts: ['CREATE_BILLCODE', order, own[1], others, 'ORG_NAME'],
  head: 'CREATE_BILLCODE',
  kinds: business('BIZ_TYPE', 'BIZ_TYPE_NAMES', 'BIZ_TYPE'),
  state: {
    words: 'SEAL_STATESTR',
    // The words of the state decide first. `sealTone` gets the whole contract only when they yield
    // no more than 'plain'.
    tone: contract => {
      const tone = toneOf(contract.SEAL_STATESTR)
      return tone === 'plain' ? sealTone(contract) : tone
    },
  },
  lines: [
    { label: '合同数量', value: 'GOODS_WEIGHT', as: quantity, big: true },
    { label: '合同金额', value: 'DATA_INMONEY', as: yuan, big: true },
    { label: '业务订单号', value: order },
    { label: own[0], value: own[1] },
    { label: '对方合同号', value: others },
    { label: '结算单位', value: 'ORG_NAME' },
    { label: dated, value: day, as: date => formatTimeYMD(date) },
    { label: '结算方式', value: 'DD_TYPE_DELIVERY_STR', as: tagged(ddTagClass, 'DD_TYPE_DELIVERY') },
    { label: '附件', value: () => '点击查看', tap: contract => showContractFiles(contract.BIZ_TYPE, contract[filed]), when: isOfTrade },
  ],
})

/**
 * Words and colour come from two fields: for DATA_GOODSFLAG the words are in DATA_GOODSFLAGSTR and
 * the code in DATA_GOODSFLAG itself. Code 0 gives red, 1 blue, and another code a tag without
 * colour.
 */
const flag = (label: string, field: string): Line => ({ label, value: `${field}STR`, as: tagged(flagClass, field), big: true })
export const allContracts: Worklist = {
  ...contracts(customer.getSjztContractList, inForce),
  flags: [flag('货齐', 'DATA_GOODSFLAG'), flag('款齐', 'DATA_FUNDFLAG'), flag('票齐', 'DATA_INVOICEFLAG'), flag('关闭', 'CONTRACT_OFF')],
}

/**
 * Narrows an action to trade without losing its own condition. `when` is taken out and called
 * inside the new one, after the check for trade, so it never sees a row of other business. An
 * action that had none shows for each trade contract.
 */
const ofTrade = ({ when, ...action }: Action): Action => ({ ...action, when: row => isOfTrade(row) && (!when || when(row)) })
export const pendingContracts: Worklist = {
  ...contracts(customer.getSjztContractApprovalList, inForce),
  foot: row => (isOfTrade(row) ? formatTimeYMD(row.SCONTRACT_DATE) : ''),
  // Built for each list, because the actions are handed that list's `refresh` to run afterwards.
  actions: list => contractActions('GOODS_CONTRACT', { after: list.refresh }).map(ofTrade),
}

/** No actions here: changes are confirmed and sealed on the buyer's and the seller's own lists. */
export const changedContracts = contracts(customer.getSjztContractChangeList, changed)
