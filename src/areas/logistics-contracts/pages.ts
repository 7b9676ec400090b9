import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/multipleOperations/contractManagement/contractList': page('合同登记', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/contractRegistration': page('物流合同编辑'),
  '/pages/apps/multipleOperations/contractManagement/contractEditeRegistration': page('物流合同变更编辑'),
  '/pages/apps/multipleOperations/contractManagement/contractDetail': page('合同登记详情', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/contractEditList': page('合同变更登记', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/contractEditDetail': page('合同登记详情', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/chooseContractList': page('合同变更引合同', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao': page('合同登记明细报表', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/openQySignWin': page('签章', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin': page('签章', undefined, { refresh: true }),
}
