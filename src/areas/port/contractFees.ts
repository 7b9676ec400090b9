import { headed } from '@/format'
import { ifSent, portLines } from '@/shared/port/lines'

export const feeHead = headed('费用名称', 'FEEITEM_NAME')

/** One fee of a port contract. The port is labelled 港口 in the list and 仓库 in the detail; only the list shows the tax rate. */
export const feeLines = (on: 'list' | 'detail') =>
  portLines({
    仓租费: 'FEEITEM_WHRENTSTR',
    费用类别: 'FEECLASS_NAME',
    费用名称: 'FEEITEM_NAME',
    [on === 'list' ? '港口' : '仓库']: 'WAREHOUSE_NAME',
    库位类型: 'WAREHOUSE_CTYPE',
    结算方式: 'DD_TYPE_SETTLEMENT',
    运输方式: 'DD_TYPE_TRANSPORT',
    计费方式: 'FEEITEM_CALMETHODSTR',
    单价: ['FEEITEM_INPRICE', ifSent(8), 'big'],
    单价单位: 'FEEITEM_PRICEUNITSTR',
    ...(on === 'list' && { 税率: 'GOODS_TAXRATE' }),
    物资是否在条件内: 'FEEITEM_SCOPESTR',
    单据里物资条件: 'FEEITEM_FAVNUMCON',
    重量尾数: 'FEEITEM_WEIGHTMTSTR',
    金额尾数: 'FEEITEM_MONEYMTSTR',
    优惠方式: 'FEEITEM_FAVNUMCLASSSTR',
    统计方式: 'FEEITEM_THROUGHPUTSTR',
    '大于 / 天数从': 'FEEITEM_FAVNUMMIN',
    '小于 / 天数到': 'FEEITEM_FAVNUMMAX',
    加班: 'FEEITEM_OVERTIMESTR',
    加班开始时间: 'FEEITEM_OVERSTIME',
    加班结束时间: 'FEEITEM_OVERETIME',
    适用单据: 'FEEITEM_CONBILLTYPESTR',
    免储天数: 'FEEITEM_FREEDAY',
    免储天数单位: 'FEEITEM_FREEUNITSTR',
  })
