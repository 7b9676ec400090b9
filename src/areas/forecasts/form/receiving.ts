/** Goods come into the port. */
import { codes, comps } from '@/protocol/lists'
import { pick, time } from '@/ui'
import { portGathering } from '../api'
import { eachRow, filled, hasContainers, ifBoxed } from './checks'
import * as usual from './fields'
import { must, pickWithCode, pickWithWords, shown, yesOrNo } from './fields'
import { plainBill } from './record'
import type { Filling, FormRules, Layout } from './rules'
import { arrivingGoods, containers, portOfContainers, vehicles, withinPort } from './tabs'

/**
 * The vehicle of a goods row is kept under DATAS_CARNUM, and `eachRow` below is given the same
 * key. If one is changed without the other, the check looks at a field that nobody fills in.
 * `copy` blanks the id, bill and batch, so that a copied row doesn't pass for the saved one. Here
 * 作业方式 is offered without regard to the contract kind, so neither choice empties the other.
 */
function layout(filling: Filling): Layout {
  const { form } = filling
  return {
    sections: {
      基本信息: [
        usual.billNumber('FORECAST_BILLCODE', filling),
        time('日期', 'FORECAST_DATE', { seconds: true }),
        portOfContainers(comps.warehose),
        pick('运输单位', ['DATAS_TRANSCORPNAME', 'DATAS_TRANSCORP'], comps.queryCompany, { filter: { COMPANY_ASSESS_TYPE: 'YSDW' } }),
        ...shown({ 制单人: 'OPERATOR_NAME' }),
        usual.payer(),
        usual.company('货主'),
        usual.settlement,
        usual.contract,
        usual.remark('FORECAST_REMARK'),
        pickWithCode('运输方式', 'DD_TYPE_TRANSPORT', codes.transportType, must),
        pickWithCode('合同作业方式', 'PR_CONTRACT_WORK_TYPE', codes.htzyfs, must),
        pickWithCode('作业方式', 'PR_WORK_TYPE', comps.getZyfsList, must),
        usual.handling,
        pickWithCode('品名', 'PR_PARTSNAME_NAME', comps.partsname, must),
        pickWithWords('入库类型', 'PR_ENTER_TYPE', codes.portEnterType, must),
        usual.boxed,
        yesOrNo('是否外出租车', 'PR_TAXI_FLAG'),
        usual.boxReturn('返箱类型', 'PR_BACK_CONTAINER_TYPE', codes.portFxlx),
        usual.phone,
        usual.processesIfAny(filling),
      ],
    },
    tabs: [
      arrivingGoods(form, {
        done: ['FORECAST_DETAIL_NUM', 'FORECAST_DETAIL_WEIGHT'],
        vehicle: pickWithCode('车船号', 'DATAS_CARNUM', comps.datasCarnum, must),
        remark: 'FORECAST_DETAIL_REMARK',
        copy: { FORECAST_DETAIL_ID: null, FORECAST_BILLCODE: null, FORECAST_BILLBATCH: null },
      }),
      containers(withinPort(form)),
      vehicles(),
    ],
  }
}

/**
 * The port is checked by code and by name with the same message, so a bill that has only one of
 * the two is stopped as well. Type of entry and type of container return are checked by their STR
 * keys, which hold the names. The container checks apply only while 是否集装箱 is 是.
 */
export const receiving: FormRules = {
  title: '收货预报编辑',
  layout,
  // Each call makes new arrays, so rows added to one form never turn up in another.
  blank: () => ({ FORECAST_BILLCODE: '', detailList: [], jzxList: [], cchList: [] }),
  // The user's company is entered as payer only, and the owner is left open. Word and code of the
  // unload type are set together, 卸货 with 1, just as the field 装卸类型 stores them.
  begin: (user, now) => ({
    FORECAST_DATE: now,
    DATAS_BALCORPNAME: user.memberName,
    DATAS_BALCORP: user.memberCode,
    PR_UNLOAD_TYPESTR: '卸货',
    PR_UNLOAD_TYPE: '1',
    OPERATOR_NAME: user.userName,
    OPERATOR_CODE: user.userId,
  }),
  load: portGathering.portGatheringInfo,
  read: plainBill,
  checks: [
    ...filled({
      FORECAST_DATE: '日期',
      WAREHOUSE_CODE: '港口',
      WAREHOUSE_NAME: '港口',
      DD_TYPE_SETTLEMENT: '结算方式',
      DD_TYPE_TRANSPORT: '运输方式',
      PR_CONTRACT_WORK_TYPE: '合同作业方式',
      PR_WORK_TYPE: '作业方式',
      PR_ENTER_TYPESTR: '入库类型',
      PR_CONTRACT_NO: '合同号',
      PR_PARTSNAME_NAME: '品名',
      PR_COMPANY_PHONE: '客户电话',
    }),
    ifBoxed('PR_BACK_CONTAINER_TYPESTR', '是否集装箱为是，反向类型不能为空'),
    ['detailList', '请添加明细'],
    hasContainers,
    ...eachRow('DATAS_CARNUM'),
  ],
  save: portGathering.portGatheringEdit,
  fileDeleted: '删除成功',
}
