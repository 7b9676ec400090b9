/** Goods are worked on where they lie: moved, screened, packed or unpacked. */
import { codes, comps } from '@/protocol/lists'
import { pick, time, type Row } from '@/ui'
import { mForecast } from '../api'
import { eachVehicle, filled } from './checks'
import * as usual from './fields'
import { keptForStock, must, pickWithCode, shown } from './fields'
import { chooseStock, STOCK_ON_HAND } from './fromStock'
import { ADDED, inPortBill, inPortRecord } from './record'
import type { Filling, FormRules, Layout } from './rules'
import { vehicles } from './tabs'

/** The work decides which stock is offered. */
const OUT_TYPES = new Map([
  ['港内作业-集改散', '2'],
  ['港内作业-散改集', '3'],
  ['倒垛', '4'],
])
/**
 * Stands in for work that the map doesn't name, such as the 港内 that a new bill starts with.
 */
const OTHER_WORK = '5'

/** The server expects remark and mode under the transfer forecast's field names. */
const asRawMaterial = (line: Row) => ({
  TFORECAST_DETAIL_REMARK: line.GOODS_REMARK,
  TFORECAST_DETAIL_MODE: STOCK_ON_HAND,
  MFORECAST_DETAIL_PROCESSNO: 0,
  MFORECAST_DETAIL_CLASS: 0,
  MFORECAST_DETAIL_CLASSSTR: '基料',
})

/** Here the server stores only the code, so a saved row's label is looked up in the dictionary. */
const isHost = pick('是否主机', ['', 'PR_IS_HOST'], codes.portSf)

/**
 * Port and kind of work both narrow the stock on offer, so both are locked by `keptForStock` as
 * long as goods are held. To change either, the rows have to be removed first. Unlike the
 * forecasts with containers, this one has tabs for goods and vehicles only.
 */
function layout(filling: Filling): Layout {
  const { form } = filling
  return {
    sections: {
      基本信息: [
        usual.billNumber('MFORECAST_BILLCODE', filling),
        time('日期', 'MFORECAST_DATE', { ...must, seconds: true }),
        usual.port(comps.warehose, keptForStock('WAREHOUSE_CODE')),
        usual.company('客户', must),
        pick('货主', ['PR_GOODS_COMPANY_NAME', 'PR_GOODS_COMPANY_CODE'], comps.queryCompany, must),
        usual.maker,
        usual.remark('MFORECAST_REMARK'),
      ],
      业务信息: [
        pickWithCode('作业方式', 'PR_WORK_TYPE', codes.gnzyfs, keptForStock('PR_WORK_TYPE')),
        pick('品名', 'PR_PARTSNAME_NAME', comps.partsname, must),
        usual.settlement,
        usual.payer(must),
        usual.contract,
        usual.phone,
        usual.processes(must),
      ],
    },
    tabs: [
      {
        title: '明细',
        key: 'detailList',
        add: {
          text: STOCK_ON_HAND,
          checks: [
            ['WAREHOUSE_CODE', '港口为空！'],
            ['PR_WORK_TYPE', '作业方式为空！'],
          ],
          // The work is looked up on each click, so the choice made last counts: 倒垛 asks for out
          // type 4. The checks above demand port and work beforehand, since without them the stock
          // could not be narrowed.
          make: () => chooseStock(form, asRawMaterial, { type: 'goods', PR_OUT_TYPE: OUT_TYPES.get(form.PR_WORK_TYPE) ?? OTHER_WORK }),
        },
        lines: [
          usual.piecesField,
          ...shown('数量单位'),
          usual.weightField,
          ...shown('重量单位'),
          usual.remark('MTASK_DETAIL_REMARK'),
          ...shown(
            '钢卷号 品名 型号 规格 产地 计量方式',
            { 执行数量: 'REP_DETAIL_NUM', 执行重量: 'REP_DETAIL_WEIGHT' },
            '车船号 品名大类 装货方式 业务模式 合同作业方式',
          ),
        ],
      },
      vehicles({ type: '运输工具类型', host: isHost, mark: ADDED }),
    ],
  }
}

/**
 * `inPortRecord` sends deleted goods and deleted vehicles in lists of their own, `delList` and
 * `delCchList`. The row checks cover the vehicles. The goods are only required to be there.
 */
export const inPort: FormRules = {
  title: '港内预报编辑',
  layout,
  // There is no `jzxList`, in line with the missing container tab.
  blank: () => ({ detailList: [], cchList: [] }),
  // COMPANY_CODE is the customer here and starts as the user's company, which is also the payer.
  // The owner of the goods has separate keys, PR_GOODS_COMPANY_NAME and PR_GOODS_COMPANY_CODE, and
  // is left for the user to choose. The port starts empty and therefore unlocked, and the first
  // stock chosen can't change it, because choosing stock requires a port.
  begin: (user, now) => ({
    name: user.userName,
    MFORECAST_DATE: now,
    WAREHOUSE_NAME: '',
    WAREHOUSE_CODE: '',
    COMPANY_NAME: user.memberName,
    COMPANY_CODE: user.memberCode,
    DATAS_BALCORPNAME: user.memberName,
    DATAS_BALCORP: user.memberCode,
    PR_WORK_TYPE: '港内',
  }),
  load: mForecast.queryInfo,
  read: inPortBill,
  fromFirst: true,
  checks: [
    ...filled({
      MFORECAST_DATE: '日期',
      WAREHOUSE_CODE: '港口',
      COMPANY_CODE: '客户',
      PR_GOODS_COMPANY_NAME: '货主',
      PR_PARTSNAME_NAME: '品名',
      DD_TYPE_SETTLEMENT: '结算方式',
      DATAS_BALCORPNAME: '结算单位',
      PR_CONTRACT_NO: '合同号',
      PR_COMPANY_PHONE: '客户电话',
      PR_ADDITIONAL_PROCESS: '附加工艺',
    }),
    ['detailList', '请添加明细'],
    eachVehicle,
  ],
  shape: inPortRecord,
  save: mForecast.edit,
  fileDeleted: '操作成功',
}
