/** The registers of logistics contracts and of their changes. */
import { bareStep, dayRange, pageOf, type Area } from '../../operations'
import type { User } from '../../people'
import { refuse, take, type Row } from '../../records'
import { day } from '../../seeds'
import {
  asTheirs,
  attachment,
  changeOf,
  changesOf,
  contractChange,
  contractOf,
  DRAFT,
  draftOf,
  freightContract,
  placeOfLine,
  SIGNED,
  submittedOrders,
} from './freight-contracts'
import { logisticsOrder } from './logistics-records'

/**
 * Starts from the order, not the contract, so an order without a contract still gives a row, with
 * IS_CREATE_CONTRACT 0 and no contractList. PR_IS_SUBMIT_CONTRACT is 1 in every contract state but
 * DRAFT.
 */
function registered(row: Row, me: User): Row {
  const order = logisticsOrder.show(row, me)
  const made = contractOf(row)
  return {
    ...take('CREATE_BILLCODE LOGISTIC_BILLCODE PARTSNAME_NAME WORK_TYPE_STR DOTPRICE_DATE', order),
    LOGISTIC_DATE: order.CREATE_DATE,
    BUSINESS_TERM_STR: order.BUSINESS_TERMS_STR,
    CONTRACT_BILLCODE: made?.CONTRACT_BILLCODE,
    IS_CREATE_CONTRACT: made ? 1 : 0,
    PR_IS_SUBMIT_CONTRACT: made && made.SEAL_STATE !== DRAFT ? 1 : 0,
    contractList: made && [{ ...freightContract.show(made, me), detailList: undefined }],
  }
}

/**
 * Looks the order up by CREATE_BILLCODE alone, whatever else the request carries. Both saving and
 * submitting a contract pass through here, so neither can work on an order that is still
 * unsubmitted.
 */
function submittedOrder(ask: Row, me: User) {
  const order = logisticsOrder.read(take('CREATE_BILLCODE', ask), me)
  return order.PUSH_STATE === 1 ? order : refuse('该订单尚未提交')
}

/**
 * The comparisons are negated so that a missing or non-numeric value, which becomes NaN, is
 * refused too. The tax rate is a fraction: 0.09 passes, 9 does not. The first bad line stops the
 * check, and the message counts lines from 1.
 */
function checkLines(lines: Row[] = []) {
  if (!lines.length) refuse('合同明细不能为空')
  lines.forEach((line, at) => {
    if (!(Number(line.GOODS_INPRICE) > 0)) refuse(`第${at + 1}条明细的含税单价必须大于0`)
    if (!(Number(line.GOODS_TAXRATE) >= 0 && Number(line.GOODS_TAXRATE) < 1)) refuse(`第${at + 1}条明细的税率有误`)
  })
}

/**
 * Editing, deleting and submitting a change all fetch it through this guard, so once
 * IS_SUBMIT_FLAG is set none of them can touch it.
 */
function unsubmittedChange(ask: Row, me: User) {
  const change = contractChange.one(take('CHANGE_CODE TIMEMD5', ask), me)
  return change.IS_SUBMIT_FLAG ? refuse('变更单已提交审核，不能执行此操作') : change
}

/**
 * The position makes the code, from TK01 to TK04, so reordering the entries renumbers them. The
 * zero is literal and suits at most nine terms.
 */
const terms = [
  ['运输期限', '受托方应自装货之日起十五日内将货物运抵目的地。'],
  ['货损责任', '超出合理损耗的部分，由受托方按货物价值赔偿。'],
  ['结算与发票', '运费按月对账，受托方开具增值税专用发票后十五日内付清。'],
  ['争议解决', '协商不成的，提交合同签订地人民法院解决。'],
].map(([TERMSETTING_NAME, TERMSETTING_TEXT], at) => ({ TERMSETTING_CODE: `TK0${at + 1}`, TERMSETTING_NAME, TERMSETTING_TEXT }))

/** The register of changes tells parties and answers by their codes alone. */
const CHANGE =
  'CHANGE_CODE CHANGE_DATE CHANGE_NUM CHANGE_REMARK CONTRACT_BILLCODE CREATE_BILLCODE LOGISTIC_BILLCODE DATA_SOURCE SEAL_STATE ' +
  'IS_SUBMIT_FLAG CONTRACT_SIGNINGAT CONTRACT_STARTDATE CONTRACT_ENDDATE CONTRACT_TYPE CONTRACT_CLASS CONTRACT_REMARK CONTRACT_BATCH ' +
  'FRAME_CONTRACT CLIENT_CODE CLIENT_PEOPLE CLIENT_PHONE TRUSTEE_CODE TRUSTEE_PEOPLE TRUSTEE_PHONE PAYEE_CODE PARTY_A_NAME PARTY_A_PHONE ' +
  'PARTY_B_NAME PARTY_B_PHONE DATAS_BALCORPNAME ORG_NAME ORG_CODE DEPT_NAME DEPT_CODE EMPLOYEE_NAME OPERATOR_NAME PARTSNAME_NAME ' +
  'CONSIGNEE_NAME CONSIGNEE_PHONE IS_INTERNAL_CONTRACT IS_OTHER_CONTRACT IS_STANDARD IS_BAOJIAO IS_INTERNET_FREIGHTSTR SERIAL_NO ' +
  'SETTLE_TYPE DD_TYPE_SETTLEMENT PAYMENT_RATE TRANSPORT_METHOD BUSINESS_TYPE GOODS_DAMAGE DANJI_PUNISH TUODUI_PUNISH GOODS_PUNISH ' +
  'LOADGOODS_PUNISH_TIME LOAD_TIME_SUM LOAD_UNLOAD_MONEY LOAD_TIME LOAD_MONEY UNLOAD_TIME UNLOAD_MONEY PORT_NAME1 PORT_ADDR1 PORT_NAME2 ' +
  'fileList list'

export const logisticsContracts: Area = {
  'com.quorin.zod.lytmsxt.wx.contractList': (ask, me) => {
    const orders = submittedOrders().filter(order => logisticsOrder.isParty(order, me))
    return {
      page: pageOf(
        ask,
        me,
        orders.map(order => registered(order, me)),
      ),
    }
  },
  'com.quorin.zod.lytmsxt.converCreateDetail': (ask, me) => {
    // An order with a contract shows that contract. Otherwise the form is filled from a draft,
    // with the order's parties handed to `asTheirs`. In both cases the lines are split off, since
    // the form takes them beside `mod`.
    const order = submittedOrder(ask, me)
    const made = contractOf(order)
    const draft = draftOf(order)
    const { detailList, ...mod } = made ? freightContract.show(made, me) : { ...draft, ...asTheirs({ ...draft, parties: order.parties }) }
    return { mod, detailList }
  },
  'com.quorin.zod.lytmsxt.termsettinng.query': () => ({ termsettingList: terms }),
  'com.quorin.zod.lytmsxt.saveContract': ({ inputForm = {}, detailTable, termsettingList, type }, me) => {
    const order = submittedOrder(inputForm, me)
    // Keeps an order to one contract. With any other `type` the request is a save, and the
    // contract must already exist.
    if (type === 'new' && contractOf(order)) refuse('该订单已生成合同')
    if (!inputForm.TRANSPORT_METHOD) refuse('运输方式不能为空')
    checkLines(detailTable)
    const sent = { ...inputForm, detailList: detailTable, termsettingList }
    if (type === 'new') freightContract.add(sent, me)
    else freightContract.do('save', freightContract.one(inputForm, me), me, sent)
  },
  'com.quorin.zod.lytmsxt.wx.contract.delete': bareStep(freightContract, 'delete'),
  'com.quorin.zod.lytmsxt.wx.logisticContract.submit': (ask, me) => {
    const made = contractOf(submittedOrder(ask, me)) ?? refuse('该订单未生成合同')
    // The flag tells the state the contract is in, not the one wanted: 1 means submitted, so the
    // step is a withdrawal. Zero or a missing flag submits.
    const does = Number(ask.PR_IS_SUBMIT_CONTRACT) ? 'withdraw' : 'submit'
    freightContract.do(does, freightContract.one(take('CONTRACT_BILLCODE', made), me), me)
  },
  'com.quorin.zod.lytmsxt.contractReportQuery': (ask, me) => {
    // CHANGE_NUM is sent as CHANGE_DETAIL_NUM instead. CHANGE_CODE comes from the first entry of
    // `changesOf` and stays undefined for a contract without changes.
    const reported = freightContract.shownTo(me).map(({ CHANGE_NUM, ...made }) => ({
      ...made,
      detailList: undefined,
      CHANGE_CODE: changesOf(made)[0]?.CHANGE_CODE,
      CHANGE_DETAIL_NUM: CHANGE_NUM,
    }))
    return { page: pageOf(ask, me, reported) }
  },
  'com.quorin.zod.lytmsxt.wx.contract.getFiles': (ask, me) => {
    const { CONTRACT_DATE } = freightContract.read(ask, me)
    return { fileList: ['物流运输合同.pdf', '公路运输许可证.png'].map(name => attachment(name, CONTRACT_DATE || day())) }
  },

  'com.quorin.zod.lytmsxt.wx.contractChangeList': (ask, me) => {
    // Paging comes before the fields are cut down to CHANGE, so `pageOf` still sees the whole
    // rows.
    const page = pageOf({ ...ask, ...dayRange('CHANGE_DATE', ask) }, me, contractChange.shownTo(me))
    return { page: { ...page, result: page.result.map(change => take(CHANGE, change)) } }
  },
  'com.quorin.zod.lytmsxt.chooseContract': (ask, me) => {
    const signed = freightContract.shownTo(me).filter(made => made.SEAL_STATE === SIGNED)
    // Gives one row per contract line, so a contract with two lines can be chosen by either. The
    // line's GOODS_WEIGHT is spread last and replaces one in the header.
    const lines = signed.flatMap(({ detailList, ...made }) =>
      detailList.map((line: Row) => ({ ...made, ...take('CONTRACT_BILLBATCH GOODS_WEIGHT', line), FEEITEM_PRICEUNIT: '吨' })),
    )
    return { page: pageOf(ask, me, lines) }
  },
  'com.quorin.zod.lytmsxt.chooseContractDetail': (ask, me) => {
    const made = freightContract.show(freightContract.read(ask, me), me)
    // `placeOfLine` gives an index into the lines, and a place without a line is refused before
    // `changeOf` is asked to build from it.
    if (!made.detailList[placeOfLine(ask)]) refuse('合同明细不存在')
    const { list, ...contactDetail } = changeOf(made, placeOfLine(ask))
    return { contactDetail, logisticDetailList: list }
  },
  'com.quorin.zod.lytmsxt.saveContractChange': ({ inputForm = {}, detailTable, type }, me) => {
    if (!inputForm.CONTRACT_BILLCODE) refuse('请选择物流合同')
    const made = freightContract.read(take('CONTRACT_BILLCODE', inputForm), me)
    if (made.SEAL_STATE !== SIGNED) refuse('双方签署后的合同才能变更')
    if (!inputForm.CHANGE_REMARK) refuse('变更说明不能为空')
    checkLines(detailTable)
    // The flag comes after the form's fields, so a form that sends IS_SUBMIT_FLAG itself still
    // leaves the change unsubmitted. Only the submit operation sets it.
    const sent = { ...inputForm, list: detailTable, IS_SUBMIT_FLAG: 0 }
    // An edit must leave before the next check, because the change being edited is itself
    // unfinished and would block its own saving.
    if (type === 'edit') return void contractChange.do('save', unsubmittedChange(inputForm, me), me, sent)
    // A contract has at most one open change at a time. A change counts as finished once its
    // SEAL_STATE is SIGNED, so submitting it is not enough to allow another.
    if (changesOf(made).some(change => change.SEAL_STATE !== SIGNED)) refuse('该合同已有未完成的变更单')
    contractChange.add(sent, me)
  },
  'com.quorin.zod.lytmsxt.deleteContractChange': (ask, me) => void contractChange.do('delete', unsubmittedChange(ask, me), me),
  'com.quorin.zod.lytmsxt.wx.contractChange.submit': (ask, me) =>
    void contractChange.do('save', unsubmittedChange(ask, me), me, { IS_SUBMIT_FLAG: 1 }),
}
