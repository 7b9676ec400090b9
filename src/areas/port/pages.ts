import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/portOperations/portIndex': page('临澄能源港口作业', undefined, { refresh: true }),
  '/pages/apps/portOperations/submitPort': page('港口下单'),
  '/pages/apps/portOperations/portGoodsList': page('选择物资'),
  '/pages/apps/portOperations/linePortList': page('选择精选路线'),
  '/pages/apps/portOperations/businessManagement/portOrderList': page('港口订单', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portContractList': page('港口合同', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portContractDetail': page('港口合同详情'),
  '/pages/apps/portOperations/reportManagement/inventoryInquiryList': page('库存查询', undefined, { refresh: true }),
  '/pages/apps/portOperations/reportManagement/feeInquiryList': page('费用查询', undefined, { refresh: true }),
  '/pages/apps/portOperations/reportManagement/inventoryLedgerList': page('出入库台账', undefined, { refresh: true }),
}
