/** Warehouse receipts: what their owner, the regulator and the keeper ask. */
import { call, client } from '@/protocol/client'
import type { Operation } from '@/protocol/request'
import { isManage } from '@/session/text'

/** The owner's applications and receipts. */
export const financeAssets = client(
  {
    getAssetApplyList: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.apply.list'),
    getAssetList: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.list'),
    getGoodsList: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.goods'),
    getAssetInfo: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.detail'),
    /** Keeps `null`s: the form must tell a stored empty value from an omitted one, since only an omitted one gets a default. */
    getAssetInfoToEdit: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.detail', { keepNull: true }),
    save: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.save', { saves: true }),
    submit: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.submit', { page: undefined, saves: true }),
    revoke: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.revoke', { page: undefined, saves: true }),
    del: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.del', { page: undefined, saves: true }),
    queryAttributeCount: call('com.quorin.scf.client.partsname.quality.service.queryAttributeCount', { page: undefined }),
    queryAttribute: call('com.quorin.scf.client.partsname.quality.service.queryAttribute', { page: undefined }),
  },
  { page: 'PG-F164-5592-5A7A49AE' },
)

/**
 * The two keys are the very strings by which `getFileList` picks a call, so renaming one here
 * breaks the lookup there. Only the `manage` call names a root; the option they share is an
 * undefined `page`.
 */
const fileLists = client(
  {
    client: call('com.quorin.scf.client.mobile.finance.warehouse.receipt.filelist'),
    manage: call('com.quorin.scf.manage.mobile.finance.warehouse.receipt.filelist', { root: 'manage' }),
  },
  { page: undefined },
)
/** A receipt's files, from the server that the user is logged in to. No screen asks them yet. */
export const getFileList: Operation = (...given) => fileLists[isManage() ? 'manage' : 'client'](...given)

/**
 * Calls for cancelling an asset. `save` and `cancel` are marked `saves`, while
 * `createSignContract` and `signCheck` are not. `signCheck` names the same service as the one in
 * `assetSplit`, but under a different `page`, so take it from the client whose process is running.
 */
export const assetCancel = client(
  {
    getList: call('com.quorin.scf.client.mobile.finance.asset.cancel.list'),
    createSignContract: call('com.quorin.scf.client.mobile.finance.asset.cancel.cancel.createSignContract'),
    save: call('com.quorin.scf.client.mobile.finance.asset.cancel.save', { saves: true }),
    cancel: call('com.quorin.scf.client.mobile.finance.asset.cancel.cancel', { saves: true }),
    signCheck: call('com.quorin.scf.client.mobile.apply.contract.lock.check'),
  },
  { page: 'PG-6BD5-09EA-192A4E9B' },
)

/**
 * Calls for splitting an asset. `del` and `cancel` are separate services, and both are marked
 * `saves`, as is `save`. The contract calls carry no such mark, just as in `assetCancel`.
 */
export const assetSplit = client(
  {
    getList: call('com.quorin.scf.client.mobile.finance.asset.split.list'),
    getDetail: call('com.quorin.scf.client.mobile.finance.asset.split.detail'),
    createSignContract: call('com.quorin.scf.client.mobile.finance.asset.split.createSignContract'),
    signCheck: call('com.quorin.scf.client.mobile.apply.contract.lock.check'),
    del: call('com.quorin.scf.client.mobile.finance.asset.split.del', { saves: true }),
    cancel: call('com.quorin.scf.client.mobile.finance.asset.split.cancel', { saves: true }),
    save: call('com.quorin.scf.client.mobile.finance.asset.split.save', { saves: true }),
  },
  { page: 'PG-395A-733C-B0774B64' },
)

/**
 * `save` calls the service whose name ends in `transfer.confirm`, so search for that name, not for
 * the method's, when tracing a request.
 */
export const assetTransfer = client(
  {
    getList: call('com.quorin.scf.client.mobile.finance.asset.transfer.list'),
    getDetail: call('com.quorin.scf.client.mobile.finance.asset.transfer.detail'),
    save: call('com.quorin.scf.client.mobile.finance.asset.transfer.confirm', { saves: true }),
  },
  { page: 'PG-03B6-A2A0-5DF94A06' },
)

/** The regulator's receipts; the keeper reads its details here too. */
export const receiptTrack = client(
  {
    getList: call('com.quorin.scf.manage.mobile.warehouse.receipt.track.list'),
    getDetail: call('com.quorin.scf.manage.mobile.warehouse.receipt.track.detail'),
  },
  { root: 'manage', page: 'PG-A0D9-E3BC-3F924B13' },
)

/**
 * Shares its root with `receiptTrack` but has a `page` of its own. `hikVodeoUrl` follows the
 * spelling in its service name; that string is what the server is asked for, so it can't be
 * respelled on this side alone.
 */
export const pledgeStock = client(
  {
    getList: call('com.quorin.scf.manage.mobile.pledge.stock.list'),
    hikVodeoUrl: call('com.quorin.scf.manage.mobile.hik.vodeo.url'),
  },
  { root: 'manage', page: 'PG-9423-CCAF-5A844092' },
)

/**
 * Options common to the two keeper clients below. `page` is null here, not undefined as in some
 * calls above; the two are different values, so don't swap them. `as const` keeps the exact
 * literals: without it 'manage' and 'PAGE_ID' would widen to plain strings.
 */
const ofKeeper = { root: 'manage', pageKey: 'PAGE_ID', page: null } as const

/**
 * Lists, details and decisions of the keeper. The three audit calls are marked `saves`; the others
 * only fetch. Service names don't follow the method names: `auditApply`, for one, calls a service
 * ending in `confirm`. `pageCancel` gives `pageId` as its page key in place of the PAGE_ID from
 * `ofKeeper`, so moving it under the common options would change its request.
 */
export const keeperReceipt = client(
  {
    pageManage: call('com.quorin.scf.manage.mobile.receipt.manage.main'),
    auditCancel: call('com.quorin.scf.manage.mobile.service.warehouse.receipt.audit.cancel', { saves: true }),
    pageApply: call('com.quorin.scf.manage.mobile.receipt.audit.main'),
    auditApply: call('com.quorin.scf.manage.mobile.dam.warehouse.receipt.service.confirm', { saves: true }),
    pageSplit: call('com.quorin.scf.manage.mobile.receipt.split.audit.main'),
    infoSplit: call('com.quorin.scf.manage.mobile.finance.asset.split.detail'),
    auditSplit: call('com.quorin.scf.manage.mobile.dam.split.audit', { saves: true }),
    pageCancel: call('com.quorin.scf.manage.mobile.receipt.cancel.audit.main', { pageKey: 'pageId' }),
  },
  ofKeeper,
)

/**
 * Only reads: neither call is marked `saves`. The owner's side of a transfer, including its
 * confirmation, is in `assetTransfer`, which uses other services.
 */
export const keeperTransfer = client(
  {
    getList: call('com.quorin.scf.manage.mobile.storage.asset.transfer.list'),
    getDetail: call('com.quorin.scf.manage.mobile.storage.asset.transfer.detail'),
  },
  ofKeeper,
)
