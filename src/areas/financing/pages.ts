import { page } from '../../navigation/table'

export const pages = {
  '/pages/apps/supply/financing/finance/index': page('金融服务', undefined, { refresh: true }),
  '/pages/apps/supply/financing/finance/detail': page('金融服务详情'),
  '/pages/apps/supply/financing/finance/add': page('融资意向'),
  '/pages/apps/supply/financing/finance/webview': page(''),
  '/pages/apps/supply/financing/lendrecord/index': page('放款记录', undefined, { refresh: true }),
  '/pages/apps/supply/financing/riskwarn/index': page('风险预警', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/index': page('融资项目跟踪', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/indexZj': page('融资审核-资金方', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/detail': page('融资项目跟踪详情'),
  '/pages/apps/supply/financing/project/detailZj': page('融资审核详情'),
  '/pages/apps/supply/financing/project/sign': page('签章'),
  '/pages/apps/supply/financing/scfApply/index': page('融资申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/scfApply/add': page('新增融资申请'),
  '/pages/apps/supply/financing/scfApply/addPrepay': page('新增融资申请'),
  '/pages/apps/supply/financing/scfApply/sign': page('签章'),
  '/pages/apps/supply/financing/scfApply/detail': page('融资申请详情'),
}
