/** The six views of agreements: three kinds, as borrower, funder and finance management (regulator and keeper) have them. */
import { is, isSameParty } from '@/checks'
import { common } from '@/protocol/common'
import { user } from '@/session'
import { passes, regulator, supply, type Signing } from '@/shared/finance'
import { type Line, type Operation, type Row } from '@/ui'
import { clientContract, manageContract } from './api'
import { managerLines, memberLines } from './lines'
import { CONFIRMED, CONFIRMING, REFUSED, SIGNED, SIGNING, TO_CONFIRM, TO_SIGN, isTurnToSign, withOwnStates } from './progress'

/**
 * Tells whether a button is offered for a row; may answers whether the user holds a named right.
 * Some conditions ignore may and take the right from the row or the user's organisation.
 */
type Offer = (row: Row, may: (right: string) => boolean) => boolean

/**
 * Holds what differs between the agreements' views. Without a confirmation, as in
 * managedSupervision, there is no verdict to send.
 */
export interface View {
  side: 'borrower' | 'funder' | 'manager'
  kind: 'supervision' | 'warehouse' | 'repurchase'
  /** The path prefix of its pages. */
  folder: `/pages/apps/${'supply/financing' | 'regulator'}/contract/${'supervise' | 'repurchase'}` | typeof FUNDER | typeof WAREHOUSE
  /** The menu entry that grants its buttons. */
  menu: string
  /**
   * useAgreementList calls this with the paging and filter keys. It also reads side, which sets
   * the search hint and the reload on show, and kind, which drops the project filters for
   * warehouse agreements.
   */
  list: Operation
  detail: Operation
  lines: Line[]
  /** When "确认" is offered, the operation that sends the verdict, and how the audit sheet's form maps to its parameters. */
  confirmation?: { when: Offer; send: Operation; verdict(form: Row): Row }
  signature: { when: Offer; start: Operation; save: Operation } & Pick<Signing, 'check' | 'question'>
}

/**
 * These are constants so that View can take their exact text as a type through typeof.
 */
const FUNDER = '/pages/apps/funder/contract/repurchase'
const WAREHOUSE = '/pages/apps/regulator/contract/warehouse'

const borrowerConfirms: NonNullable<View['confirmation']> = {
  // Offered at STATUS 20 while CONFIRM_STATUS is 5; once that is 10 or 15, the party has given its
  // verdict and the offer ends.
  when: (row, may) => may('confim-btn') && is(row.STATUS, CONFIRMING) && is(row.CONFIRM_STATUS, TO_CONFIRM),
  send: clientContract.contractConfirm,
  // Picks the two keys by name, so nothing else in the form is sent.
  verdict: ({ STATUS, REMARK }) => ({ STATUS, REMARK }),
}
/**
 * Has no check of its own: borrowerSupervision adds one, borrowerRepurchase goes without.
 */
const borrowerSigns: View['signature'] = {
  // The supervisor signs first: with STATUS 30 and SIGN_STATUS 0, the offer still waits until
  // JGF_SIGN_STATUS is 10.
  when: (row, may) => may('esign') && is(row.STATUS, SIGNING) && is(row.JGF_SIGN_STATUS, SIGNED) && is(row.SIGN_STATUS, TO_SIGN),
  start: clientContract.signUrl,
  save: clientContract.signSave,
}

/** The funder's rights come with each page of the list, and hold for the agreements that name the company. */
const funderMay = (row: Row, right: string) => is(row.authInfo?.[right], 1) && isSameParty(row.FUNDER_COMPANY_CODE, user().memberCode)

/**
 * Looks at the agreement's state but at no party's own. managedRepurchase therefore adds the test
 * that CCF_CONFIRM_STATUS is still 5.
 */
const keeperConfirms: NonNullable<View['confirmation']> = {
  when: (row, may) => may('confim-btn') && is(row.STATUS, CONFIRMING),
  send: manageContract.contractConfirm,
  // The form's REMARK goes out under another name here, unlike in the borrower's verdict.
  verdict: ({ STATUS, REMARK }) => ({ STATUS, INSIDE_AUDIT_REMARK: REMARK }),
}
const managerSigns: View['signature'] = {
  // Calls user() at each check, so the condition follows the session instead of the user at
  // loading time. managedSupervision replaces this condition with a right and
  // SUPERVISOR_SIGN_STATUS.
  when: row => isTurnToSign(row, user()),
  start: manageContract.signUrl,
  check: manageContract.signCheck,
  save: manageContract.signSave,
}

/**
 * Entries spread a shared part first and then override it, so the order matters.
 * borrowerRepurchase passes rows through withOwnStates before the shared conditions: if the row
 * says SIGN_STATUS 10 but the reader's single entry says 0, signing can still be offered. The
 * satisfies clause checks each entry against View and keeps the keys for ViewName.
 */
const table = {
  borrowerSupervision: {
    side: 'borrower',
    kind: 'supervision',
    folder: '/pages/apps/supply/financing/contract/supervise',
    menu: 'MK-7E48-9CBC-E43C401D',
    list: clientContract.getSuperviseList,
    detail: clientContract.getSuperviseDetail,
    lines: memberLines.supervision,
    confirmation: borrowerConfirms,
    signature: { ...borrowerSigns, check: clientContract.signCheck },
  },
  borrowerRepurchase: {
    side: 'borrower',
    kind: 'repurchase',
    folder: '/pages/apps/supply/financing/contract/repurchase',
    menu: 'MK-2182-2441-96DA4057',
    list: clientContract.getRepurchaseList,
    detail: clientContract.getRepurchaseDetail,
    lines: memberLines.repurchase,
    // Funders confirm and sign here, too.
    confirmation: { ...borrowerConfirms, when: (row, may) => borrowerConfirms.when(withOwnStates(row, user()), may) },
    signature: { ...borrowerSigns, when: (row, may) => borrowerSigns.when(withOwnStates(row, user()), may) },
  },
  funderRepurchase: {
    side: 'funder',
    kind: 'repurchase',
    folder: FUNDER,
    menu: '',
    list: clientContract.getList,
    detail: clientContract.getDetail,
    lines: memberLines.foldedRepurchase,
    confirmation: {
      // The right comes from authInfo, which useAgreementList copies onto each row from the latest
      // answer, so may isn't asked.
      when: row => funderMay(row, 'confim-btn') && is(row.STATUS, CONFIRMING) && is(row.FUNDER_AUDIT_STATUS, TO_CONFIRM),
      send: clientContract.confirm,
      // Turns the form's result into a party state, 15 for a pass and 10 otherwise, where the
      // other verdicts send the form's STATUS as it is.
      verdict: form => ({ STATUS: passes(form) ? CONFIRMED : REFUSED, REMARK: form.REMARK }),
    },
    signature: {
      // Follows the same order as the borrower's signature, with the supervisor's 10 before the
      // funder's 0, but reads both from other fields.
      when: row =>
        funderMay(row, 'double-seal') &&
        is(row.STATUS, SIGNING) &&
        is(row.SUPERVISOR_SIGN_STATUS, SIGNED) &&
        is(row.FUNDER_SIGN_STATUS, TO_SIGN),
      start: clientContract.createSignContract,
      save: clientContract.save,
    },
  },
  managedSupervision: {
    side: 'manager',
    kind: 'supervision',
    folder: '/pages/apps/regulator/contract/supervise',
    menu: 'MK-ED3B-0399-601B4B7B',
    list: regulator.getSuperviseContractList,
    detail: common.getContractDetail,
    lines: managerLines.supervision,
    signature: { ...managerSigns, when: (row, may) => may('esign') && is(row.STATUS, SIGNING) && is(row.SUPERVISOR_SIGN_STATUS, TO_SIGN) },
  },
  managedWarehouse: {
    side: 'manager',
    kind: 'warehouse',
    folder: WAREHOUSE,
    menu: 'MK-6176-66C4-4F7743E2',
    list: regulator.getWarehouseContractList,
    detail: common.getContractDetail,
    lines: managerLines.warehouse,
    confirmation: keeperConfirms,
    signature: { ...managerSigns, question: '' },
  },
  managedRepurchase: {
    side: 'manager',
    kind: 'repurchase',
    folder: '/pages/apps/regulator/contract/repurchase',
    menu: 'MK-E1AB-EC20-FE9A4DE8',
    list: regulator.getRepurchaseContractList,
    detail: common.getContractDetail,
    lines: managerLines.repurchase,
    confirmation: { ...keeperConfirms, when: (row, may) => keeperConfirms.when(row, may) && is(row.CCF_CONFIRM_STATUS, TO_CONFIRM) },
    signature: { ...managerSigns, check: supply.signCheck },
  },
} satisfies Record<string, View>

export type ViewName = keyof typeof table
/**
 * Typed as View, so that confirmation can be read on any entry, including managedSupervision,
 * which doesn't define it.
 */
export const views: Record<ViewName, View> = table
