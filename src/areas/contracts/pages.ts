import { page } from '../../navigation/table'

export const pages = {
  '/pages/apps/buyerContract/contractPending': page('待生成合同', undefined, { refresh: true }),
  '/pages/apps/buyerContract/contractCreate': page('创建合同'),
  '/pages/apps/buyerContract/contractApproval': page('待生效合同', undefined, { refresh: true }),
  '/pages/apps/buyerContract/contractChangePending': page('待变更合同', undefined, { refresh: true }),
  '/pages/apps/buyerContract/contractSign': page('合同签章'),
  '/pages/apps/buyerContract/myContract': page('我的合同', undefined, { refresh: true }),
  '/pages/apps/sellerContract/contractPending': page('待生成合同', undefined, { refresh: true }),
  '/pages/apps/sellerContract/contractApproval': page('待生效合同', undefined, { refresh: true }),
  '/pages/apps/sellerContract/contractChangePending': page('待变更合同', undefined, { refresh: true }),
  '/pages/apps/sellerContract/myContract': page('我的合同', undefined, { refresh: true }),
  '/pages/apps/sellerContract/contractCreate': page('合同登记'),
  '/pages/apps/sellerContract/contractSign': page('合同签章'),
}
