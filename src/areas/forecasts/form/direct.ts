/** Goods are fetched straight from the ship or train that brings them. */
import { codes, comps } from '@/protocol/lists'
import { time } from '@/ui'
import { portReceiving } from '../api'
import { eachRow, filled, hasContainers, ifBoxed } from './checks'
import * as usual from './fields'
import { clear, deciding, must, pickWithCode, pickWithWords, shown, yesOrNo } from './fields'
import { plainBill } from './record'
import type { Filling, FormRules, Layout } from './rules'
import { arrivingGoods, carriedBy, containers, portOfContainers, vehicles, withinPort } from './tabs'

/**
 * Serves both as a new bill's unload type and as a fixed part of the filter for 作业方式. The filter
 * takes this constant and not the form's value, so another choice of 装卸类型 doesn't change which
 * work is offered.
 */
const DIRECT = { PR_UNLOAD_TYPE: 3 }

/**
 * Everything here closes over the one `form` it is given, so a layout has to be built for the very
 * object that is being edited. `copy` blanks the id, bill and batch of a goods row, because a
 * copied row is not the saved one.
 */
function layout(filling: Filling): Layout {
  const { form } = filling
  return {
    sections: {
      基本信息: [
        usual.billNumber('RECEIVING_BILLCODE', filling),
        time('日期', 'RECEIVING_DATE', { ...must, seconds: true }),
        portOfContainers(comps.warehouseList),
        usual.company('货主', must),
        usual.payer(),
        usual.settlement,
        usual.contract,
        usual.remark('RECEIVING_REMARK'),
      ],
      业务信息: [
        { label: '集疏统一编号', value: 'PR_JS_BILLCODE' },
        deciding(pickWithCode('合同作业方式', 'PR_CONTRACT_WORK_TYPE', codes.htzyfs, must), () => clear(form, 'PR_WORK_TYPE')),
        pickWithCode('作业方式', 'PR_WORK_TYPE', comps.getZyfsList, {
          ...must,
          // A function, so the contract kind is read when the choices are asked for. With 汽运直取
          // chosen it gives PR_UNLOAD_TYPE 3 and CONTRACT_WORK_TYPE 汽运直取. An empty kind becomes
          // undefined instead of ''.
          filter: () => ({ ...DIRECT, CONTRACT_WORK_TYPE: form.PR_CONTRACT_WORK_TYPE || undefined }),
        }),
        pickWithCode('运输方式', 'DD_TYPE_TRANSPORT', codes.transportType, must),
        usual.handling,
        pickWithWords('入库类型', 'PR_ENTER_TYPE', codes.portZqType, must),
        pickWithCode('品名', 'PR_PARTSNAME_NAME', comps.partsname, must),
        usual.boxed,
        yesOrNo('是否到账', 'PR_ACCOUNT_FLAG'),
        usual.boxReturn('返箱类型', 'PR_BACK_CONTAINER_TYPE', codes.portFxlx),
        usual.phone,
        usual.processesIfAny(filling),
        ...shown({ 设备名称: 'PR_EQUIPMENT_NAME' }),
      ],
    },
    tabs: [
      arrivingGoods(form, {
        done: ['REC_DETAIL_RNUM', 'REC_DETAIL_RWEIGHT'],
        vehicle: carriedBy,
        remark: 'RECEIVING_DETAIL_REMARK',
        copy: { RECEIVING_DETAIL_ID: null, RECEIVING_BILLCODE: null, RECEIVING_BILLBATCH: null },
      }),
      containers(withinPort(form)),
      vehicles(),
    ],
  }
}

/**
 * 入库类型 and 返箱类型 are checked by their STR keys, where `pickWithWords` puts the name. The container
 * checks report something only while 是否集装箱 is 是.
 */
export const direct: FormRules = {
  title: '直取预报编辑',
  layout,
  // A function, so that each new form gets arrays of its own and no two forms share rows.
  blank: () => ({ RECEIVING_BILLCODE: '', detailList: [], jzxList: [], cchList: [] }),
  // The user's own company is entered both as payer and as owner. `DIRECT` adds the code that
  // belongs to the word 直取.
  begin: (user, now) => ({
    name: user.userName,
    OPERATOR_NAME: user.userName,
    OPERATOR_CODE: user.userId,
    RECEIVING_DATE: now,
    DATAS_BALCORPNAME: user.memberName,
    DATAS_BALCORP: user.memberCode,
    COMPANY_NAME: user.memberName,
    COMPANY_CODE: user.memberCode,
    OFORECAST_TYPE_NAME: '现货发货',
    OFORECAST_TYPE: '现货发货',
    PR_UNLOAD_TYPESTR: '直取',
    ...DIRECT,
  }),
  load: portReceiving.getDetail,
  read: plainBill,
  checks: [
    ...filled({
      RECEIVING_DATE: '日期',
      WAREHOUSE_CODE: '港口',
      COMPANY_CODE: '货主',
      DD_TYPE_SETTLEMENT: '结算方式',
      DD_TYPE_TRANSPORT: '运输方式',
      PR_CONTRACT_WORK_TYPE: '合同作业方式',
      PR_WORK_TYPE: '作业方式',
      PR_ENTER_TYPESTR: '入库类型',
      PR_CONTRACT_NO: '合同号',
      PR_PARTSNAME_NAME: '品名',
      PR_COMPANY_PHONE: '客户电话',
    }),
    ifBoxed('PR_BACK_CONTAINER_TYPESTR', '是否集装箱为是，返箱类型不能为空'),
    hasContainers,
    ['detailList', '请添加明细'],
    ...eachRow('GOODS_CONTRACTSTR2'),
  ],
  save: portReceiving.receivingEdit,
  fileDeleted: '删除成功',
}
