/*
 * Maps the path of each receipt, stock, split, cancellation and transfer page to the component
 * that shows it. Components are passed as functions around a dynamic import, so a screen's code is
 * requested when its function is called, not when this map is built. Several paths share one
 * component and differ in their props, which tell it the party, the view or the kind of record.
 * Loaders used by more than one path are named above the map; the others are written in place.
 */
import { page } from '@/navigation/routes'

/**
 * Serves the keeper's three audit lists; `kind` says which records are meant, and `title` is the
 * text that goes with it.
 */
const audits = () => import('./KeeperAudits.vue')
/**
 * The owner's and the keeper's lists have the same title, so `side` is what tells them apart.
 */
const receipts = () => import('./ReceiptList.vue')
/**
 * Seven paths lead here with five views. The owner's cancellation detail uses the same 'owner'
 * view as the plain receipt, and the keeper's application and cancellation details share 'audit',
 * so a change to one of these views shows on both of its pages.
 */
const receipt = () => import('./ReceiptDetail.vue')
const split = () => import('./split/SplitDetail.vue')
const transfers = () => import('./transfer/Transfers.vue')
const transfer = () => import('./transfer/TransferDetail.vue')
const pledged = () => import('./stock/PledgedStock.vue')
const camera = () => import('./stock/Camera.vue')
/**
 * Gets no props on any of its three paths, so nothing here tells it whether a receipt, a split or
 * a cancellation is being signed.
 */
const signing = () => import('@/shared/finance/SigningPage.vue')

/**
 * The list pages are `pullable`; the forms, details, signing and camera pages are not. A new path
 * for an existing component needs the props its other paths pass, since those are what set the
 * screens apart.
 */
export const pages = {
  '/pages/apps/supply/financing/inventory/index': page(() => import('./stock/OwnStock.vue'), { pullable: true }),
  '/pages/apps/supply/financing/inventory/indexZj': page(pledged, { pullable: true, props: { side: 'funder' } }),
  '/pages/apps/supply/financing/inventory/sign': page(camera, { props: { side: 'member' } }),
  '/pages/apps/supply/financing/receipt/index': page(receipts, { pullable: true, props: { title: '仓单管理', side: 'owner' } }),
  '/pages/apps/supply/financing/receipt/detail': page(receipt, { props: { view: 'owner' } }),
  '/pages/apps/supply/financing/receipt/sign': page(signing),
  '/pages/apps/supply/financing/receiptApply/index': page(() => import('./application/Applications.vue'), { pullable: true }),
  '/pages/apps/supply/financing/receiptApply/add': page(() => import('./application/ApplicationForm.vue')),
  '/pages/apps/supply/financing/receiptApply/detail': page(receipt, { props: { view: 'application' } }),
  '/pages/apps/supply/financing/receiptSplit/index': page(() => import('./split/Splits.vue'), { pullable: true }),
  '/pages/apps/supply/financing/receiptSplit/add': page(() => import('./split/SplitForm.vue')),
  '/pages/apps/supply/financing/receiptSplit/sign': page(signing),
  '/pages/apps/supply/financing/receiptSplit/detail': page(split, { props: { side: 'owner' } }),
  '/pages/apps/supply/financing/receiptCancel/index': page(() => import('./Cancellations.vue'), { pullable: true }),
  '/pages/apps/supply/financing/receiptCancel/sign': page(signing),
  '/pages/apps/supply/financing/receiptCancel/detail': page(receipt, { props: { view: 'owner' } }),
  '/pages/apps/supply/financing/transferRecord/index': page(transfers, { pullable: true, props: { side: 'owner' } }),
  '/pages/apps/supply/financing/transferRecord/detail': page(transfer, { props: { side: 'owner' } }),
  '/pages/apps/regulator/assets/receipt/index': page(receipts, { pullable: true, props: { title: '仓单追踪', side: 'regulator' } }),
  '/pages/apps/regulator/assets/receipt/detail': page(receipt, { props: { view: 'regulator' } }),
  '/pages/apps/regulator/assets/pledge/index': page(pledged, { pullable: true, props: { side: 'regulator' } }),
  '/pages/apps/regulator/assets/pledge/video': page(camera, { props: { side: 'regulator' } }),
  '/pages/apps/storager/receipt/manage/index': page(receipts, { pullable: true, props: { title: '仓单管理', side: 'keeper' } }),
  '/pages/apps/storager/receipt/manage/detail': page(receipt, { props: { view: 'keeper' } }),
  '/pages/apps/storager/receipt/transferRecord/index': page(transfers, { pullable: true, props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/transferRecord/detail': page(transfer, { props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/apply/index': page(audits, { pullable: true, props: { title: '仓单申请审核', kind: 'application' } }),
  '/pages/apps/storager/receipt/apply/detail': page(receipt, { props: { view: 'audit' } }),
  '/pages/apps/storager/receipt/split/index': page(audits, { pullable: true, props: { title: '仓单拆分审核', kind: 'split' } }),
  '/pages/apps/storager/receipt/split/detail': page(split, { props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/cancel/index': page(audits, { pullable: true, props: { title: '仓单注销审核', kind: 'cancellation' } }),
  '/pages/apps/storager/receipt/cancel/detail': page(receipt, { props: { view: 'audit' } }),
}
