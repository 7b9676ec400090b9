/** Goods leave the port out of the customer's stock. */
import { fieldsOrBlanks } from '@/format'
import { codes, comps } from '@/protocol/lists'
import { pick, text, time, type Choices } from '@/ui'
import { oforecast } from '../api'
import { eachRow, filled, hasContainers } from './checks'
import * as usual from './fields'
import { keptForStock, must, pickWithWords, shown, yesOrNo } from './fields'
import { chooseStock, STOCK_ON_HAND } from './fromStock'
import { ADDED, markedRecord, plainBill } from './record'
import type { Filling, FormRules, Layout } from './rules'
import { carriedBy, containers, vehicles } from './tabs'

/** The server expects the choice's name both under the code's key and under `key` + "STR". */
const wordsTwice = (label: string, key: string, from: Choices) =>
  pick(label, key, from, { ...must, then: (form, { name }) => (form[`${key}STR`] = name) })

/**
 * The one `fromStock` serves both the layout's `chooseStock` and the add button of the goods tab,
 * so the owner is filled in whichever way goods are taken.
 */
function layout(filling: Filling): Layout {
  const { form } = filling
  async function fromStock() {
    // Noted before the wait for the chooser, so it tells whether the form was without goods when
    // the choice began. It needs `detailList` to be an array, which `blank` provides.
    const isFirst = !form.detailList.length
    // This call may itself fill in the port and organisation of the form. The two fields named
    // here are laid over those of the stock line.
    const rows = await chooseStock(form, line => ({ OFORECAST_DETAIL_REMARK: line.GOODS_REMARK, OFORECAST_DETAIL_MODE: STOCK_ON_HAND }))
    // Without a choice `rows` is undefined, so `last` is too and the owner stays as it was.
    const last = rows?.at(-1)
    // The owner's field is locked and `begin` leaves it out, so this is where a new bill gets it.
    // Goods of C1 followed by goods of C2 leave C1 in place. Once all rows are removed, goods of
    // C3 make C3 the owner.
    if (last && (isFirst || !form.COMPANY_CODE)) Object.assign(form, fieldsOrBlanks(last, 'COMPANY_CODE COMPANY_NAME'))
    // The rows are only handed back. Putting them into `detailList` is up to the caller.
    return rows
  }
  return {
    chooseStock: fromStock,
    sections: {
      基本信息: [
        usual.billNumber('OFORECAST_BILLCODE', filling),
        time('日期', 'OFORECAST_DATE'),
        usual.port(comps.warehouse, keptForStock('WAREHOUSE_CODE')),
        pick('业务类型', ['OFORECAST_TYPE_NAME', 'OFORECAST_TYPE'], codes.businessTypeClass, must),
        usual.maker,
        usual.payer(),
        usual.company('货主', { disabled: () => true, hint: '选择库存自动带出值' }),
        wordsTwice('结算方式', 'DD_TYPE_SETTLEMENT', codes.typeSettlement),
        usual.contract,
        usual.remark('OFORECAST_REMARK'),
      ],
      业务信息: [
        pick('运输方式', 'DD_TYPE_TRANSPORT', codes.transportType, must),
        pick('合同作业方式', 'PR_CONTRACT_WORK_TYPE', codes.htzyfs, must),
        wordsTwice('作业方式', 'PR_WORK_TYPE', comps.getZyfsList),
        usual.handling,
        pick('品名', 'PR_PARTSNAME_NAME', comps.partsname, must),
        yesOrNo('是否掺配', 'PR_PAIR_FLAG'),
        text('掺配比例', 'PR_PAIR_RATE', { max: 20 }),
        pickWithWords('出库类型', 'PR_OUT_TYPE', codes.portOutType, must),
        usual.boxed,
        yesOrNo('是否到账', 'PR_ACCOUNT_FLAG'),
        usual.boxReturn('汽运返箱类型', 'PR_CAR_BACK_TYPE', codes.portQyfxlx),
        usual.phone,
        usual.processesIfAny(filling),
      ],
    },
    tabs: [
      {
        title: '明细',
        key: 'detailList',
        add: { make: fromStock },
        copy: { OFORECAST_DETAIL_ID: undefined, OFORECAST_BILLCODE: undefined, ...ADDED },
        lines: [
          ...shown('品名 型号 规格 产地'),
          usual.piecesField,
          usual.weightField,
          ...shown('数量单位 重量单位 计量方式'),
          carriedBy,
          ...shown('品名大类 装货方式 业务模式 合同作业方式'),
          usual.remark('OFORECAST_DETAIL_REMARK'),
        ],
      },
      vehicles(),
      containers({
        title: '集装箱清单',
        choice: pick,
        last: [text('物流运单号', 'PR_WAYBILL_BILLCODE'), text('冷藏温度', 'PR_REEFER_TEMP')],
      }),
    ],
  }
}

/**
 * The date field is made without seconds, and `markedRecord` completes it: 09:05 is sent as
 * 09:05:00. It also needs the name of the goods id, to tell deleted rows that the server knows
 * from those added since.
 */
export const dispersal: FormRules = {
  title: '疏港预报编辑',
  layout,
  // The lists must exist from the start, since `fromStock` reads the length of `detailList` at
  // once.
  blank: () => ({ detailList: [], cchList: [], jzxList: [] }),
  // The user's company becomes the payer only, as the owner follows from the chosen stock. Type
  // and unload type are set in pairs, so that the word shown and the code beside it agree.
  begin: (user, now) => ({
    name: user.userName,
    OFORECAST_DATE: now,
    DATAS_BALCORPNAME: user.memberName,
    DATAS_BALCORP: user.memberCode,
    OFORECAST_TYPE_NAME: '现货发货',
    OFORECAST_TYPE: '现货发货',
    PR_UNLOAD_TYPESTR: '装货',
    PR_UNLOAD_TYPE: '0',
  }),
  expires: true,
  load: oforecast.queryDetailInfo,
  read: plainBill,
  checks: [
    ...filled({
      OFORECAST_DATE: '日期',
      WAREHOUSE_CODE: '港口',
      OFORECAST_TYPE_NAME: '业务类型',
      DD_TYPE_SETTLEMENT: '结算方式',
      PR_CONTRACT_NO: '合同号',
      DD_TYPE_TRANSPORT: '运输方式',
      PR_CONTRACT_WORK_TYPE: '合同作业方式',
      PR_WORK_TYPE: '作业方式',
      PR_PARTSNAME_NAME: '品名',
      PR_OUT_TYPESTR: '出库类型',
      PR_COMPANY_PHONE: '客户电话',
    }),
    ['detailList', '请选择物资明细后重试'],
    hasContainers,
    ...eachRow('GOODS_CONTRACTSTR2'),
  ],
  shape: markedRecord('OFORECAST_DATE', 'OFORECAST_DETAIL_ID'),
  save: oforecast.edit,
  fileDeleted: '已删除',
}
