import { page } from '@/navigation/routes'

const signing = () => import('@/shared/logistics/SigningPage.vue')
const refresh = { refresh: true }

export const pages = {
  '/pages/apps/multipleOperations/contractManagement/contractList': page('合同登记', () => import('./ContractRegister.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractRegistration': page('物流合同编辑', () => import('./ContractForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractEditeRegistration': page('物流合同变更编辑', () => import('./ChangeForm.vue')),
  '/pages/apps/multipleOperations/contractManagement/contractDetail': page('合同登记详情', () => import('./ContractDetail.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractEditList': page('合同变更登记', () => import('./ChangeList.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/contractEditDetail': page('合同登记详情', () => import('./ChangeDetail.vue'), refresh),
  '/pages/apps/multipleOperations/contractManagement/chooseContractList': page(
    '合同变更引合同',
    () => import('./ContractChooser.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao': page(
    '合同登记明细报表',
    () => import('./ContractReport.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/contractManagement/openQySignWin': page('签章', signing, refresh),
  '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin': page('签章', signing, refresh),
}
