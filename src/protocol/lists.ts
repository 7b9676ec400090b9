/** The server's option lists for pickers. Each can be passed straight to a field: `pick('单位', 'UNIT', codes.numUnitList)`. */
import { config } from '@/config'
import { listOf } from '@/format'
import { request, type Row } from './request'

/** One option, with all the fields that the server sent. */
export interface Choice extends Row {
  /**
   * Promised by the type only: the rows are cast in `ask`, and nothing checks there that the
   * server sent a name.
   */
  name: string
  /**
   * Kept as the server sent it, so one list may give 10 and another '10'. The two differ under
   * `===`; convert both sides before comparing.
   */
  code?: string | number
}
/**
 * What a `Choices` call gives when the server answered with a page. A search that matches nothing
 * also gives one, with an empty `result`, so test for undefined to detect a failure, not for an
 * empty list.
 */
export interface ChoicePage {
  /**
   * The rows of the requested page only, not those of the pages before it.
   */
  result: Choice[]
  /**
   * The count over all pages if the server gives one, else the number of rows in this page. With
   * 45 matches and 20 rows a page, page 3 has 5 rows while this stays 45.
   */
  totalCount: number
}
/**
 * Fetches a page of the rows that match a search text, 20 by default; undefined after a failure.
 * The filter narrows the list, such as to one warehouse. By default `{}` is sent; null leaves the parameter out.
 */
export type Choices = (
  text?: string,
  page?: number,
  filter?: Row | null,
  pageSize?: number,
  failure?: (refusal: Row) => unknown,
) => Promise<ChoicePage | undefined>

/** A list with its filter and page size fixed, for `chooseOne` and `dictionary`. A field has `filter` and `pageSize` of its own. */
export const narrowed =
  (from: Choices, filter?: Row | null, pageSize?: number): Choices =>
  (text, page, _filter, _pageSize, failure) =>
    from(text, page, filter, pageSize, failure)

/**
 * Only builds the function: nothing is sent until that is called, so the tables below cost no
 * request when the module loads. `query` says which list is meant and goes into every request of
 * the function. The default `name` has no leading "/", so it is a path below "qvpaas/".
 */
const ask = (query: Row, root: 'client' | 'either', name = 'select/list.htm'): Choices => {
  // The defaults replace undefined only. A null filter therefore stays null, and a caller who
  // wants a page size but no filter can pass undefined for the filter and still send `{}`. Nothing
  // is cached: each call sends its own request, even for the same text and page.
  return async (text = '', page = 1, filter = {}, pageSize = 20, failure) => {
    // `codeType` follows from the query: 1 for a dictionary, which has a `systemId`, and 2 for a
    // list of records, which has none. For example `codes.numUnitList(' 吨 ')` sends the caption
    // 数量单位 as `compId`, with page 1, code '吨', pageSize 20, codeType 1 and json '{}'. The filter
    // travels as JSON text inside the form, not as separate fields. The spread comes first, so a
    // query can't override the fields after it.
    const record = { ...query, page, code: text.trim(), pageSize, codeType: query.systemId ? 1 : 2, json: filter && JSON.stringify(filter) }
    // Set only by the answer handler below, and only when the answer holds a page. It belongs to
    // one call, so overlapping searches can't mix their rows. Which of them is the latest is for
    // the caller to decide.
    let found: ChoicePage | undefined
    await request(
      { name, form: 'form', root, quiet: true },
      record,
      answer => {
        // The page may lie in `data` or at the top of the answer; the one in `data` wins if both
        // are there.
        const given = answer.data?.page ?? answer.page
        // Without a page `found` stays undefined, so the caller sees a failure. `failure` is told
        // only when the code is a number other than 0: '500' calls it, while '0' or a missing code
        // (NaN) doesn't.
        if (!given) return Number(answer.code) && failure?.(answer)
        // A page without rows is an empty list, not a failure.
        const result = listOf(given.result) as Choice[]
        // The count may come as text: '45' becomes 45. If it is missing, zero or not a number, the
        // rows at hand are counted instead, so a page of 7 rows without a count gives 7.
        found = { result, totalCount: Number(given.totalCount) || result.length }
      },
      failure,
    )
    // Read after the wait, since the handler sets it while the request runs. A failure shows as
    // undefined here and the reason goes only to `failure`.
    return found
  }
}

/** Dictionaries belong to a system and are known by their caption. They always come from the members' server. */
const dictionary = (systemId: string) => (compId: string) => ask({ systemId, compId }, 'client')
/**
 * The system is part of the key. 订单类型 is asked both here and of `portSystem`, and 发票类型 of four
 * systems, so a row can't be moved to another system just because the caption is the same.
 */
const workBenchSystem = dictionary(config.SYSTEM.INTEG_WORKBENCH)
/**
 * Two rows with one caption, such as `PR_UNLOAD_TYPEOptions` and `portZxlx`, are separate
 * functions that send the same request.
 */
const portSystem = dictionary(config.SYSTEM.PORT_SYSTEM)
/**
 * Takes `SCF_SYSTEM`, although `scfSystem` exists too: that one takes `SCF_CLIENT`. Check the
 * setting, not the name, before adding a row to either.
 */
const wmsSystem = dictionary(config.SYSTEM.SCF_SYSTEM)
const basicSystem = dictionary(config.SYSTEM.BASIC_SYSTEM)
/**
 * One letter away from `basicSystem`, but with a setting of its own. A row under the wrong one
 * would ask for its caption in another system.
 */
const baseSystem = dictionary(config.SYSTEM.BASE_SYSTEM)
const scfSystem = dictionary(config.SYSTEM.SCF_CLIENT)
/**
 * 结算方式 and 重量单位 are captions of `portSystem` as well. The rows here ask for this system's own
 * lists.
 */
const tmsMultiSystem = dictionary(config.SYSTEM.TMS_MULTI_SYSTEM)

/**
 * Must stay equal to the id in the row `comps.queryCompanyJG`, which writes it out again. If only
 * one of them changed, that row would silently go to the general path instead of its own.
 */
const COMPANIES_OF_REGULATOR = 'CP-CBD5-56F3-0E57499D'
/**
 * Sends no `systemId`, which is what marks a list of records for `ask`. The choice is made once
 * for each row, when `comps` is built. The one exception has its own path, which begins with "/"
 * and so lies below the root itself, and it asks the members' server only. It sends the same
 * fields as the others, and its answer must hold a page in the same form.
 */
const list = (compId: string) =>
  compId === COMPANIES_OF_REGULATOR
    ? ask({ compId }, 'client', '/zod/base/basic/company/getCompanyDropdown.htm')
    : ask({ compId }, 'either')

/** Dictionaries: rows of a code and a name. */
export const codes = {
  // workBenchSystem
  getCREATE_TYPE_PJ: workBenchSystem('订单类型'),
  getBIZ_TYPE: workBenchSystem('业务类型-合同'),
  /** For the workbench's contracts, with the codes 1, 2 and 3. An order's DD_TYPE_DELIVERY has 10, 20 or 30, which this list lacks. */
  DD_TYPE_DELIVERYList: workBenchSystem('合同-结算方式'),
  getJS_BIZ_TYPE: workBenchSystem('业务类型-结算'),
  getFP_BIZ_TYPE: workBenchSystem('业务类型-发票'),
  getDD_TYPE_INVOICECLASS: workBenchSystem('发票类别'),
  getINVOICE_CLASS: workBenchSystem('发票类型'),
  // portSystem
  getIsOrNo: portSystem('是否 0：否 1：是'),
  PR_UNLOAD_TYPEOptions: portSystem('港口-装卸类型'),
  IS_or_No_portOptions: portSystem('是否-铁路用'),
  GOODS_CHARACTEROptions: portSystem('货物特征'),
  CZ_NAMEOptions: portSystem('车种'),
  IS_AT_STATIONOptions: portSystem('是否已在站'),
  PAYMENT_METHODOptions: portSystem('付费方式'),
  IS_WETOptions: portSystem('是否怕湿'),
  portIsorNoOptions: portSystem('港口--是否'),
  XXDMOptions: portSystem('箱型代码'),
  XSDMOptions: portSystem('箱属代码'),
  DXBZOptions: portSystem('集装箱类型标志'),
  INVOICE_TYPEptions: portSystem('发票类型'),
  IS_BULKOptions: portSystem('是否散堆装'),
  getQC_TYPE: portSystem('火车类型'),
  getSENDER_UNIT_NAME: portSystem('发货单位名称'),
  PortCreateOrderTypestr: portSystem('订单类型'),
  PortJYTypestr: portSystem('交易类型'),
  processingTechnique: portSystem('附加工艺'),
  ddTypeSettlementstr: portSystem('结算方式'),
  startarea: portSystem('发站'),
  transportType: portSystem('运输方式'),
  transportModel: portSystem('运输模式'),
  htzyfs: portSystem('合同作业方式'),
  portZxlx: portSystem('港口-装卸类型'),
  portEnterType: portSystem('港口-入库类型'),
  portZqType: portSystem('港口-直取类型'),
  portFxlx: portSystem('返箱类型'),
  portQyfxlx: portSystem('汽运返箱类型'),
  portOutType: portSystem('港口-出库类型'),
  numUnitList: portSystem('数量单位'),
  wightUnitList: portSystem('重量单位'),
  containerSize: portSystem('箱尺寸'),
  containerLx: portSystem('集装箱类型'),
  containerType: portSystem('箱型下拉'),
  ysgjType: portSystem('运输工具类型'),
  portSf: portSystem('是否'),
  portInOutLb: portSystem('出入库类别'),
  gnzyfs: portSystem('港内作业方式'),
  businessTypeClass: portSystem('客户提单-业务类别'),
  portYesOrNo: portSystem('有无'),
  portSplitStatus: portSystem('订单创建-拆分状态'),
  portPushStatus: portSystem('推送状态(总订单)'),
  portOrderType: portSystem('货管-港口订单类型'),
  PortCreateOneOrderTypestr: portSystem('货管-一单制类型'),
  // wmsSystem
  deliveryType: wmsSystem('提单状态'),
  submitType: wmsSystem('提交状态'),
  invoiceStatus: wmsSystem('开票状态(新)'),
  goodsLogBillType: wmsSystem('出入库台账-单据类型'),
  invoiceState: wmsSystem('发票管理-发票状态'),
  sellerSettleStatus: wmsSystem('结算单状态(含开票状态)'),
  goodsMetering: wmsSystem('计量方式'),
  payMethodUp: wmsSystem('付款方式'),
  priceTypeInqury: wmsSystem('摘牌单-价格类型'),
  inquiryStatus: wmsSystem('集采询价状态'),
  priceRuleStatus: wmsSystem('计价规则'),
  inquiryType: wmsSystem('询价类型'),
  yufuMethod: wmsSystem('是否要求预付(寻源场次)'),
  paymentMethod: wmsSystem('付款方式(寻源场次)'),
  paymentType: wmsSystem('支付方式(寻源场次)'),
  priceType: wmsSystem('价格类型(寻源场次)'),
  quotationStatus: wmsSystem('门户-竞价场次状态'),
  prosStatus: wmsSystem('处理状态-正常'),
  capacityInqurryStatus: wmsSystem('临采状态'),
  regionPurchaseStatusOptions: wmsSystem('寻源场次状态'),
  deliveryFlagOptions: wmsSystem('是否包配送'),
  unloadFlagOptions: wmsSystem('是否包卸'),
  deliveryMethodTypeOptions: wmsSystem('市场临采交货方式'),
  useOtherOptions: wmsSystem('是否公开价格对其他需求方'),
  shippingMethodType: wmsSystem('竞价中心-配送方式'),
  inqueryStatus: wmsSystem('询价场次状态'),
  QUOTATION_TYPE: wmsSystem('询价报价类型'),
  isQueiryMy: wmsSystem('报价状态-我的报价'),
  isQueiry: wmsSystem('是否报价'),
  goodsMeteringStatus: wmsSystem('计重方式'),
  offerType: wmsSystem('竞价中心-报价方式'),
  contractApproveStatus: wmsSystem('盖章状态'),
  VALID_DATE_WAY: wmsSystem('有效期规则'),
  parseUnit: wmsSystem('计量单位'),
  payNoticeStatus: wmsSystem('处理状态'),
  deliveryTypeList: wmsSystem('提货方式'),
  invoiceType: wmsSystem('发票类别'),
  invoiceTypeClass: wmsSystem('发票类型'),
  pledgeType: wmsSystem('质押类型'),
  // basicSystem
  getShipportList: basicSystem('港口门户-内部港口'),
  getDataSourceList: basicSystem('订单创建-数据来源（新）'),
  getWayBillStatusList: basicSystem('多式联运-运输状态'),
  // baseSystem
  companyTypeMethod: baseSystem('买家类型'),
  // scfSystem
  assetStatus: scfSystem('数字资产状态'),
  assetManageStatus: scfSystem('数字资产状态[运营]'),
  receiptApplyAuditStatus: scfSystem('仓单申请审核状态'),
  financeStatus: scfSystem('数字资产融资状态'),
  receiptApplyStatus: scfSystem('仓单申请状态'),
  assetSplitAuditStatus: scfSystem('数字资产拆分审核状态'),
  projectStatus: scfSystem('项目状态'),
  certificateTypeStatus: scfSystem('数字资产凭证类型'),
  contractType: scfSystem('【澜岳】合同类型'),
  statementType: scfSystem('结算单类型'),
  payMentStatus: scfSystem('结算单付款状态'),
  riskStatus: scfSystem('风险预警状态'),
  riskSource: scfSystem('风险预警来源'),
  riskSourceSign: scfSystem('风险自动处理标识'),
  purposeFunds: scfSystem('融资意向资金用途'),
  bankName: scfSystem('往来单位银行'),
  financWindAssessment: scfSystem('融资风评状态[资金方]'),
  financeStatusExecute: scfSystem('融资风评状态[执行方]'),
  financeApplyStatus: scfSystem('融资申请状态'),
  financeApplyStatusPlatForm: scfSystem('融资申请状态[平台方]'),
  registrationStatus: scfSystem('还款登记审核状态'),
  redeemAuditStatus: scfSystem('赎货申请审核状态'),
  splitStatus: scfSystem('数字资产拆分状态'),
  contractStatus: scfSystem('合同状态'),
  contractSignStatus: scfSystem('合同签章状态'),
  businessRole: scfSystem('业务角色'),
  riskLevel: scfSystem('风险等级'),
  getTransferStatus: scfSystem('仓单转让记录状态'),
  invoiceApplyStatus: scfSystem('发票状态'),
  scfInvoiceType: scfSystem('发票类型'),
  payMentStatusFinance: scfSystem('付款单状态[融资方]'),
  paymentStatusManage: scfSystem('付款单状态[执行方]'),
  paymentWayList: scfSystem('支付方式'),
  queryYesOrNo: scfSystem('是否'),
  // tmsMultiSystem
  queryBusinessType: tmsMultiSystem('订单创建-业务类型'),
  queryBusinessTerms: tmsMultiSystem('订单创建-业务条款（新）'),
  queryWorkType: tmsMultiSystem('订单创建-作业类型（新）'),
  queryDispatchType: tmsMultiSystem('订单创建-地址类型'),
  queryReceiptType: tmsMultiSystem('物流订单-地址类型'),
  queryContainerType: tmsMultiSystem('订单创建-箱型（新）'),
  queryCargoSource: tmsMultiSystem('订单创建-箱属'),
  queryContainerClass: tmsMultiSystem('订单创建-箱类（新）'),
  queryContainerUsage: tmsMultiSystem('订单创建-集装箱用途'),
  queryCargoSourceNew: tmsMultiSystem('箱管-箱属'),
  queryContainerClassNew: tmsMultiSystem('箱管-箱类'),
  queryContainerTypeNew: tmsMultiSystem('箱管-箱型'),
  queryPartsnameNumUnit: tmsMultiSystem('货物单位'),
  typeSettlement: tmsMultiSystem('结算方式'),
  settleType: tmsMultiSystem('结算量依据'),
  transportMethod: tmsMultiSystem('物流运输方式'),
  multipleTransportMethod: tmsMultiSystem('多式联运运输方式'),
  queryLoadGoodsPunish: tmsMultiSystem('物流合同-装卸货扣罚时间'),
  queryFeePriceUnit: tmsMultiSystem('物流合同-单价单位'),
  queryWeightUnit: tmsMultiSystem('重量单位'),
  evaluationType: tmsMultiSystem('评价管理-评价类别'),
  stampStatus: tmsMultiSystem('盖章状态'),
  queryShipType: tmsMultiSystem('船舶类型'),
  queryPackageMethod: tmsMultiSystem('包装方式'),
  queryUpAndDown: tmsMultiSystem('上下架状态'),
  queryInvoiceType: tmsMultiSystem('多式联运-发票类别'),
}

/** Lists of records: companies, warehouses, goods, employees, stations … */
export const comps = {
  portGoodsName: list('CP-9D7D-1658-116F4F08'),
  PAYEE_UNIT: list('CP-15BC-BA1D-3C464153'),
  area: list('CP-EECE-7DF0-B36A4F77'),
  regionPurchaseArea: list('CP-B399-3C4E-61CB4A1A'),
  city: list('CP-A985-DC54-1FE745E4'),
  /** The ports' warehouses; `warehouseNoWorkOrg` is the same list. `warehouse` and `warehouseList` are two others. */
  warehose: list('CP-97DD-5823-54C94ADE'),
  warehouseNoWorkOrg: list('CP-97DD-5823-54C94ADE'),
  pntree: list('CP-E198-0FDF-26FD4879'),
  partsname: list('CP-8066-1AF1-BC8045F1'),
  material: list('CP-C019-DB09-FCB84973'),
  bankCount: list('CP-62A1-D56E-18B34CAF'),
  spec: list('CP-61EA-D44C-CB934ECB'),
  parseName: list('CP-E1E8-2DCC-D79A4321'),
  productarea: list('CP-4362-3A5A-77334783'),
  /** Warehouses that goods are dispersed from. */
  warehouse: list('CP-BE9B-8808-EE9C4EE2'),
  datasCarnum: list('CP-1A78-DE6F-C7194F5B'),
  supplier: list('CP-9709-FA47-D7C94092'),
  newParsName: list('CP-B179-AC92-CCAC466A'),
  jingjiaCom: list('CP-F9CD-0463-604E4386'),
  invoiceCompany: list('CP-15BC-BA1D-3C464153'),
  newProductName: list('CP-F114-0D09-C6DE41A5'),
  completeAddress: list('CP-D78A-8325-E6FC480C'),
  /** All warehouses, with their addresses. */
  warehouseList: list('CP-3A4F-73B3-105F4607'),
  getMEMBER_NAMEList: list('CP-58EF-1D42-0A344C7D'),
  getFunderCompanyList: list('CP-67EF-0C5D-96C44DCC'),
  getRiskTypeList: list('CP-1288-607F-0B264C94'),
  getRiskRuleList: list('CP-BCE5-73E4-DA2A435F'),
  getWarehouseList: list('CD-7964-9FD1-88648557'),
  getBuyerStatusInqueryList: list('CD-E277-A081-BC05F261'),
  getBuyerInqueryStatusList: list('CD-BBA7-AAA8-42FA04FC'),
  dispatchPort: list('CP-BB14-1DC2-054042C9'),
  receiptStation: list('CP-3E0A-4799-25CD4E6A'),
  queryEmployee: list('CP-EB5D-0E20-D20744B0'),
  queryDept: list('CP-E8B2-0A3D-71444B92'),
  queryDeptAuth: list('CP-D61C-F338-9910476D'),
  queryOrg: list('CP-3AA4-8850-3D0E448A'),
  queryOrgAuth: list('CP-63AC-AB5F-24834BF1'),
  queryCompany: list('CP-9BF8-EFE5-05F14B29'),
  queryCompanyJG: list('CP-CBD5-56F3-0E57499D'),
  company: list('CP-C25A-9CE9-C5204AFC'),
  queryFeeName: list('CP-69BF-90BA-B1D2441E'),
  queryFeeClass: list('CP-0255-BEB6-0C914C19'),
  getCompanyHzList: list('CP-58EF-1D42-0A344C7D'),
  getZyfsList: list('CP-0905-C884-307C404B'),
  getKqList: list('CP-EDFF-6C91-9D644038'),
  getKwList: list('CP-F82C-2E48-6A644FDD'),
  getContractList: list('CP-EA4C-3EA1-C77A4FA7'),
  getAuthUserList: list('CP-D01B-E82D-8F974380'),
  getWAREHOUSE_CODE: list('CP-7841-00FA-175B43AA'),
  getSENDER_UNIT_NAME: list('CP-A90F-C814-D2D347F1'),
  getLoadingPlaceOptions: list('CP-E95C-385C-C2D64590'),
  FROM_STATIONoptions: list('CP-3E0A-4799-25CD4E6A'),
  HW_BZOptions: list('CP-3FEC-5219-7E2C4CE2'),
}
