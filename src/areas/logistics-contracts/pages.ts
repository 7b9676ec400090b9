import { page } from '@/navigation/routes'

const signing = () => import('@/shared/logistics/SigningPage.vue')
const refresh = { refresh: true }

export const pages = {
  '/pages/apps/multipleOperations/contractManagement/contractList': page(() => import('./ContractRegister.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractRegistration': page(() => import('./ContractForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractEditeRegistration': page(() => import('./ChangeForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractDetail': page(() => import('./ContractDetail.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractEditList': page(() => import('./ChangeList.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractEditDetail': page(() => import('./ChangeDetail.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/chooseContractList': page(() => import('./ContractChooser.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao': page(() => import('./ContractReport.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/openQySignWin': page(signing, refresh),
  '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin': page(signing, refresh),
}
