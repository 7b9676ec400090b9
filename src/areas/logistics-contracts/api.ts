/** Contracts on logistics orders, and their changes. */
import { call, client } from '@/protocol/client'

/**
 * Shared by the calls below. Where a call also saves, the object is spread into a new one, so the
 * shared one stays unchanged.
 */
const paged = { paged: true }
/**
 * The opposite of `paged`. A call that is given neither leaves the matter to the default of
 * `call`.
 */
const whole = { paged: false }

/**
 * Contracts come first, then their changes, then signing. The first two groups run in parallel,
 * each with its own list, save, delete, submit and files, so a change to one often has a
 * counterpart in the other. Signing has a separate create call for a contract and for a change,
 * but a single `signContractComplete` for both, which is also the one call marked `repeatable`.
 * `useContract` loads through `converCreateDetail`, which answers with a draft where the order has
 * no contract yet.
 */
export const contractList = client(
  {
    getContractList: call('com.quorin.zod.lytmsxt.wx.contractList'),
    converCreateDetail: call('com.quorin.zod.lytmsxt.converCreateDetail', whole),
    termsettinngQuery: call('com.quorin.zod.lytmsxt.termsettinng.query', whole),
    saveContract: call('com.quorin.zod.lytmsxt.saveContract', { ...whole, saves: true }),
    deleteContract: call('com.quorin.zod.lytmsxt.wx.contract.delete', { ...whole, saves: true }),
    submitContract: call('com.quorin.zod.lytmsxt.wx.logisticContract.submit', { ...whole, saves: true }),
    contractReportQuery: call('com.quorin.zod.lytmsxt.contractReportQuery', paged),
    getContractFiles: call('com.quorin.zod.lytmsxt.wx.contract.getFiles'),

    getContractChangeList: call('com.quorin.zod.lytmsxt.wx.contractChangeList'),
    chooseContract: call('com.quorin.zod.lytmsxt.chooseContract', paged),
    getChooseContractDetail: call('com.quorin.zod.lytmsxt.chooseContractDetail', whole),
    saveContractChange: call('com.quorin.zod.lytmsxt.saveContractChange', { ...whole, saves: true }),
    deleteContractChange: call('com.quorin.zod.lytmsxt.deleteContractChange', { ...whole, saves: true }),
    submitContractChange: call('com.quorin.zod.lytmsxt.wx.contractChange.submit', { ...whole, saves: true }),
    getChangeFiles: call('com.quorin.zod.lytmsxt.wx.contract.change.getFiles'),

    queryFileState: call('com.quorin.zod.lytmsxt.wx.contract.queryFileState', paged),
    checkSignStatus: call('com.quorin.zod.lytmsxt.wx.sign.contract.checkSignStatus', paged),
    createSignContract: call('com.quorin.zod.lytmsxt.wx.contract.createSignContract', whole),
    createSignChangeContract: call('com.quorin.zod.lytmsxt.wx.change.createSignContract', whole),
    signContractComplete: call('com.quorin.zod.lytmsxt.wx.signComplete', { saves: true, repeatable: true }),
  },
  { page: 'PG-5B02-7281-D83D4C32' },
)
