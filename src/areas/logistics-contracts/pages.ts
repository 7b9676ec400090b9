/*
 * Maps each contract path to its page component for navigation. A component is imported by a
 * function, so its code loads when that function is called. Paths marked pullable share one
 * options object.
 */
import { page } from '@/navigation/routes'

/**
 * Contracts and their changes open the same signing page under two paths. `contractSigning` and
 * `changeSigning` name those paths in seals.ts, so a path renamed here must be renamed there too.
 */
const signing = () => import('@/shared/logistics/SigningPage.vue')
const pullable = { pullable: true }

export const pages = {
  '/pages/apps/multipleOperations/contractManagement/contractList': page(() => import('./ContractRegister.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/contractRegistration': page(() => import('./ContractForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractEditeRegistration': page(() => import('./ChangeForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractDetail': page(() => import('./ContractDetail.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/contractEditList': page(() => import('./ChangeList.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/contractEditDetail': page(() => import('./ChangeDetail.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/chooseContractList': page(() => import('./ContractChooser.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao': page(() => import('./ContractReport.vue'), pullable),
  '/pages/apps/multipleOperations/contractManagement/openQySignWin': page(signing, pullable),
  '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin': page(signing, pullable),
}
