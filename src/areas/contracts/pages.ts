import { page } from '@/navigation/routes'

const pending = () => import('./PendingContracts.vue')
const list = () => import('./ContractList.vue')
const form = () => import('./ContractForm.vue')
const signing = () => import('@/shared/trade/SigningPage.vue')

const buyer = { side: 'buyer' }
const seller = { side: 'seller' }

export const pages = {
  '/pages/apps/buyerContract/contractPending': page('待生成合同', pending, { refresh: true, props: buyer }),
  '/pages/apps/buyerContract/contractCreate': page('创建合同', form, { props: buyer }),
  '/pages/apps/buyerContract/contractApproval': page('待生效合同', list, { refresh: true, props: { ...buyer, which: 'approval' } }),
  '/pages/apps/buyerContract/contractChangePending': page('待变更合同', list, { refresh: true, props: { ...buyer, which: 'change' } }),
  '/pages/apps/buyerContract/contractSign': page('合同签章', signing),
  '/pages/apps/buyerContract/myContract': page('我的合同', list, { refresh: true, props: { ...buyer, which: 'all' } }),
  '/pages/apps/sellerContract/contractPending': page('待生成合同', pending, { refresh: true, props: seller }),
  '/pages/apps/sellerContract/contractApproval': page('待生效合同', list, { refresh: true, props: { ...seller, which: 'approval' } }),
  '/pages/apps/sellerContract/contractChangePending': page('待变更合同', list, { refresh: true, props: { ...seller, which: 'change' } }),
  '/pages/apps/sellerContract/myContract': page('我的合同', list, { refresh: true, props: { ...seller, which: 'all' } }),
  '/pages/apps/sellerContract/contractCreate': page('合同登记', form, { props: seller }),
  '/pages/apps/sellerContract/contractSign': page('合同签章', signing),
}
