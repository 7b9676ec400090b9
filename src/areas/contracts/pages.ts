/*
 * Maps the contract routes of buyers and sellers to four page components. Both sides share the
 * same components and differ in the `side` prop, while `which` tells the uses of the contract list
 * apart. The signing routes are the exception: they pass a title but no side.
 */
import { page } from '@/navigation/routes'

/**
 * Each component is wrapped in a function, so its import starts only when that function is called,
 * not when this table is loaded.
 */
const pending = () => import('./PendingContracts.vue')
const list = () => import('./ContractList.vue')
const form = () => import('./ContractForm.vue')
const signing = () => import('@/shared/trade/SigningPage.vue')

const buyer = { side: 'buyer' }
const seller = { side: 'seller' }

/**
 * The `which` values are the keys of `lists` in contractLists.ts, approval, change and all, so
 * renaming a key there means changing it here too.
 */
export const pages = {
  '/pages/apps/buyerContract/contractPending': page(pending, { pullable: true, props: { title: '待生成合同', ...buyer } }),
  '/pages/apps/buyerContract/contractCreate': page(form, { props: buyer }),
  '/pages/apps/buyerContract/contractApproval': page(list, { pullable: true, props: { title: '待生效合同', ...buyer, which: 'approval' } }),
  '/pages/apps/buyerContract/contractChangePending': page(list, {
    pullable: true,
    props: { title: '待变更合同', ...buyer, which: 'change' },
  }),
  '/pages/apps/buyerContract/contractSign': page(signing, { props: { title: '合同签章' } }),
  '/pages/apps/buyerContract/myContract': page(list, { pullable: true, props: { title: '我的合同', ...buyer, which: 'all' } }),
  '/pages/apps/sellerContract/contractPending': page(pending, { pullable: true, props: { title: '待生成合同', ...seller } }),
  '/pages/apps/sellerContract/contractApproval': page(list, {
    pullable: true,
    props: { title: '待生效合同', ...seller, which: 'approval' },
  }),
  '/pages/apps/sellerContract/contractChangePending': page(list, {
    pullable: true,
    props: { title: '待变更合同', ...seller, which: 'change' },
  }),
  '/pages/apps/sellerContract/myContract': page(list, { pullable: true, props: { title: '我的合同', ...seller, which: 'all' } }),
  '/pages/apps/sellerContract/contractCreate': page(form, { props: seller }),
  '/pages/apps/sellerContract/contractSign': page(signing, { props: { title: '合同签章' } }),
}
