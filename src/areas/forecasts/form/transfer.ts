/** Goods stay in their warehouse and pass to another owner. */
import { comps } from '@/protocol/lists'
import { always } from '@/shared/port/lines'
import { date, pick, text, time, type Line } from '@/ui'
import { transferForecastList } from '../api'
import { filled } from './checks'
import { billNumber, keptForStock, must, piecesField, remark, shown, weightField } from './fields'
import { chooseStock, STOCK_ON_HAND } from './fromStock'
import { markedRecord, transferBill } from './record'
import type { Filling, FormRules, Layout } from './rules'

/**
 * Apart from pieces, weight and remark, these lines only display what the row already holds. The
 * strings name shared labels, separated by spaces, while the record ties 物资性质 to this kind's own
 * key. 箱重 and 含税单价 stand apart because they need fixed decimals, 6 and 8.
 */
const goods: Line[] = [
  piecesField,
  weightField,
  remark('TFORECAST_DETAIL_REMARK'),
  ...shown(
    { 物资性质: 'TFORECAST_DETAIL_MODE' },
    '合同作业方式 库区 库位 品名 型号 规格 产地 数量单位 重量单位 计量方式 装货方式 业务模式',
    '库存来源 贸易入库批次号 港口完工单号 物流运单号 箱主名称 钢卷号 品名编码',
  ),
  { label: '箱重', value: 'GOODS_CODENUM1', as: always(6) },
  { label: '含税单价', value: 'GOODS_CODENUM2', as: always(8) },
]

function layout(filling: Filling): Layout {
  const { form } = filling
  return {
    // The callback maps a chosen stock line to this kind's own row keys. The stock's remark thus
    // becomes the starting text of the editable remark, and 物资性质 is set to `STOCK_ON_HAND`. The
    // goods tab has neither `add` nor `copy`, so rows come in through this choice.
    chooseStock: () => chooseStock(form, line => ({ TFORECAST_DETAIL_REMARK: line.GOODS_REMARK, TFORECAST_DETAIL_MODE: STOCK_ON_HAND })),
    sections: {
      基本信息: [
        billNumber('TFORECAST_BILLCODE', filling),
        time('日期', 'TFORECAST_DATE', must),
        text('提单号', 'SBILL_BILLCODE'),
        date('有效期', 'VALIDITY_DATE'),
        pick('仓库', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], comps.warehouseNoWorkOrg, { ...must, ...keptForStock('WAREHOUSE_CODE') }),
        pick('新货主', ['TRANSFER_NAME', 'TRANSFER_CODE'], comps.getCompanyHzList, must),
        ...shown({ 货主: 'memberName' }),
        remark('TFORECAST_REMARK'),
      ],
    },
    tabs: [{ title: '物资明细', key: 'detailList', lines: goods }],
  }
}

export const transfer: FormRules = {
  title: '过户预报编辑',
  layout,
  // `detailList` is already an array here, before anything is loaded or chosen.
  blank: () => ({ detailList: [] }),
  // The owner's name is set twice: the 货主 line reads `memberName`, while `COMPANY_NAME` is the
  // field that `transferBill` copies into `memberName` on loading. No `VALIDITY_DATE` is set, as
  // `expires` has the server asked for it.
  begin: (user, now) => ({
    name: user.userName,
    memberName: user.memberName,
    COMPANY_NAME: user.memberName,
    COMPANY_CODE: user.memberCode,
    TFORECAST_DATE: now,
    SBILL_BILLCODE: '',
    WAREHOUSE_CODE: '',
    WAREHOUSE_NAME: '',
    TRANSFER_CODE: '',
    TRANSFER_NAME: '',
  }),
  expires: true,
  load: transferForecastList.queryInfo,
  read: transferBill,
  checks: [...filled({ TFORECAST_DATE: '日期', WAREHOUSE_CODE: '仓库', TRANSFER_CODE: '新货主' }), ['detailList', '请选择物资明细后重试']],
  shape: markedRecord('TFORECAST_DATE', 'TFORECAST_DETAIL_ID'),
  save: transferForecastList.save,
  fileDeleted: '操作成功',
  filesOnceSaved: true,
}
