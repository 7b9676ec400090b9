/**
 * The server's dictionaries: the label of each code, by the system that owns it and the caption by which the app requests it.
 *
 * "10:先款后货 20:先货后款" are codes with their labels; a choice without a code is its own code. The second string names the
 * record fields that hold these codes: they get their labels when a record is shown, and a plausible code in seeds.
 *
 * A bill's states are defined in its kind, which names their caption ("trade/盖章状态"); the states here are of bills without a kind.
 */
export const systems: Record<string, string> = {
  'WLX-S70B-9Q2F-8IZ63MB1': 'base',
  'SYS-2317-4E41-94DE419C': 'trade',
  'SYS-617F-A742-F22D483F': 'port',
  'SYS-96D2-6B99-651A4D17': 'finance',
  'SYS-8AB0-C718-75A8445F': 'transport',
  'SYS-64FC-094C-A5C4495E': 'workbench',
}

const yesNo = '1:是 0:否'
const containers = '0:20GP 1:40GP 2:40HQ'
const boxOwners = '0:中铁箱 1:客户自备箱 2:船公司箱 3:自有箱'
const boxClasses =
  '0:35TONCD-35吨通用箱 1:TY-通用箱 2:LC-冷藏箱 3:30TONCD-30吨通用箱 4:GX-罐箱 5:CD-敞顶箱 6:GS-干散货箱 7:PB-平板箱 8:ZD-折叠箱'
const invoiceKinds = '10:增值税普通发票 20:增值税专用发票'

type Entry = string | [choices: string, fields: string]

const table: Record<string, Record<string, Entry>> = {
  /** Labels that are sent with a record, though the app never requests the dictionary. */
  own: {
    收支方式: ['1:现汇支付 2:承兑支付', 'INCOME_PAY_WAY'],
    融资类型: ['STOCK_PLEDGE:仓单质押 PREPAY:预付款融资', 'PROJECT_TYPE'],
    订单来源: ['1:挂牌 4:竞价', 'BILL_SOURCE'],
    交易类型: ['0:求购 1:销售', 'ORDER_TRIAGE'],
    价格方式: ['1:一口价 2:可洽谈', 'PRICE_WAY'],
    结算方式: ['10:先款后货 20:先货后款 30:货到付款', 'DD_TYPE_DELIVERY'],
  },
  base: {
    '港口门户-内部港口': 'P01:澄州港 P02:临江港 P03:海泰港 P04:青屿港 P05:北湾港 P06:望潮港 P07:沙溪港',
    '订单创建-数据来源（新）': '1:平台下单 2:移动端下单 3:线下登记 4:挂牌交易 6:门户下单',
    '多式联运-运输状态': ['1:待派车 2:待提货 3:待发运 4:运输中 5:已到达 6:卸货中 8:完成 9:已取消 11:已卸货 14:已签收', 'WAYBILL_STATE'],
    买家类型: '1:终端用户 2:贸易商',
  },
  // The app recognises 指定期限 (有效期规则) and 按单价 (询价报价类型) by these labels, not by their codes.
  trade: {
    提单状态: '0:未提货 1:部分提货 2:已提货',
    提交状态: '0:未提交 1:已提交',
    '开票状态(新)': '0:未开票 1:部分开票 2:已开票',
    '出入库台账-单据类型': '1:入库单 2:出库单 3:移库单 4:过户单 5:盘点单',
    '发票管理-发票状态': '0:待开票 1:已开票 2:已作废',
    '结算单状态(含开票状态)': '0:未确认 1:已确认 2:已开票',
    计量方式: '检斤 理计 水尺',
    付款方式: ['1:先款后货 2:先货后款', 'PAYMENT_WAY'],
    '摘牌单-价格类型': '1:到厂价 2:出厂价 3:平仓价',
    集采询价状态: '0:未开始 1:询价中 2:已截止',
    计价规则: '1:固定价 2:浮动价',
    询价类型: '1:公开询价 2:邀请询价',
    '是否要求预付(寻源场次)': yesNo,
    '付款方式(寻源场次)': '1:预付款 2:货到付款',
    '支付方式(寻源场次)': '1:现汇 2:承兑',
    '价格类型(寻源场次)': '1:含税价 2:不含税价',
    临采状态: '0:未开始 1:进行中 2:已结束',
    寻源场次状态: '0:未开始 1:进行中 2:已结束',
    是否包配送: yesNo,
    是否包卸: yesNo,
    市场临采交货方式: '1:自提 2:配送',
    是否公开价格对其他需求方: yesNo,
    '竞价中心-配送方式': ['1:买方自提 2:卖方配送', 'SHIPPING_METHOD'],
    询价场次状态: ['0:未开始 1:报价中 2:已截止 3:已中止', 'PRICE_INQUIRY_STATUS'],
    询价报价类型: ['1:按单价 2:按金额 3:按固定价', 'QUOTATION_TYPE'],
    '报价状态-我的报价': ['0:已报价 1:已中标 2:未中标', 'QUOTATION_STATUS'],
    是否报价: ['1:已报价 0:未报价', 'IS_QUOTATION'],
    计重方式: '1:到厂过磅 2:出厂过磅 3:水尺计量',
    '竞价中心-报价方式': ['1:公开竞价 2:密封报价', 'BIDDING_MODE'],
    有效期规则: ['1:指定期限 2:指定日期', 'VALID_DATE_WAY'],
    计量单位: '吨 千克 件 立方米',
    提货方式: ['1:自提 2:卖方送货 3:铁路专线 4:港口平仓', 'DD_TYPE_TAKEDELIVERY DD_TAKEDELIVERY_TYPE'],
    发票类别: [invoiceKinds, 'DD_TYPE_INVOICECLASS'],
    发票类型: ['1:纸质发票 2:电子发票 3:数电发票', 'MAKEINV_CLASS NOTICEINV_CLASS FEEINV_CLASS'],
    质押类型: '1:静态质押 2:动态质押',
  },
  workbench: {
    订单类型: '1:采购 2:销售 3:物流 4:港口',
    '业务类型-合同': ['1:采购 2:销售 3:物流 4:港口', 'BIZ_TYPE'],
    '合同-结算方式': '1:先款后货 2:先货后款 3:货到付款',
    '业务类型-结算': ['1:采购 2:销售', 'JS_BIZ_TYPE'],
    '业务类型-发票': ['1:采购 2:销售', 'FP_BIZ_TYPE'],
    发票类别: '1:全电普票 2:全电专票 3:电子普票 4:电子专票 5:专用发票 6:普通发票',
    发票类型: ['1:正常 2:红票 3:蓝票 4:定额', 'INVOICE_CLASS'],
  },
  port: {
    '是否 0：否 1：是': yesNo,
    '港口-装卸类型': ['0:装货 1:卸货 3:直取', 'PR_UNLOAD_TYPE'],
    '是否-铁路用': ['1:是 0:否', 'IS_OVER_LENGTH IS_OVER_WEIGHT IS_ELECTRONIC_INVOICE IS_ELECTRONIC_WAYBILL IS_ONLINE_PAYMENT IS_SH_PM'],
    货物特征: ['1:普通货物 2:散堆装货物 3:易碎货物 4:危险货物', 'GOODS_CHARACTER'],
    车种: 'C:敞车 P:棚车 N:平车 G:罐车 X:集装箱车',
    是否已在站: ['0:未在站 1:已在站', 'IS_AT_STATION'],
    付费方式: ['1:现付 2:预付款 3:后付汇总', 'PAYMENT_METHOD'],
    是否怕湿: ['1:是 0:否', 'IS_WET'],
    '港口--是否': yesNo,
    箱型代码: '20:20英尺 40:40英尺 45:45英尺',
    箱属代码: 'XS01:铁路箱 XS02:自备箱 XS03:船公司箱',
    集装箱类型标志: '1:普箱 2:特种箱',
    发票类型: '0:不开票 1:增值税专用发票 2:增值税普通发票',
    是否散堆装: ['1:是 0:否', 'IS_BULK'],
    火车类型: ['1:整车 2:集装箱', 'QC_TYPE'],
    发货单位名称: 'U01:北岭煤炭运销有限公司 U02:澄江煤业国际贸易有限公司临江经济技术开发区分公司 U03:恒远物资有限公司 U04:海泰能源有限公司',
    订单类型: '1:一单制 0:非一单制',
    交易类型: '1:内贸 2:外贸',
    附加工艺: '1:筛分 2:混配 3:破碎 4:除铁 5:苫盖 6:清扫',
    结算方式: '1:月结 2:票结 3:预付',
    发站: 'S01:太原东站 S02:大同西站 S03:榆林站 S04:包头北站',
    运输方式: '1:水路运输 2:公路运输 3:铁路运输',
    运输模式: '1:整车 2:零担',
    合同作业方式: '1:卸船入库 2:装船出库 3:汽运入库 4:汽运出库 5:车船直取',
    '港口-入库类型': ['1:采购入库 2:调拨入库 3:过户入库', 'PR_ENTER_TYPE'],
    '港口-直取类型': '1:船车直取 2:车船直取 3:船船直取',
    返箱类型: ['1:返空箱 2:返重箱 3:不返箱', 'PR_BACK_CONTAINER_TYPE'],
    汽运返箱类型: ['1:原车返空 2:另派返空', 'PR_CAR_BACK_TYPE'],
    '港口-出库类型': ['1:销售出库 2:调拨出库 3:过户出库', 'PR_OUT_TYPE'],
    数量单位: '件 箱 包 捆 车',
    重量单位: '吨 千克',
    箱尺寸: '20 40 45',
    集装箱类型: '0:空箱 1:重箱',
    箱型下拉: 'GP:普通箱 HQ:高箱 OT:开顶箱 FR:框架箱',
    运输工具类型: '1:汽车 2:火车 3:船舶 4:驳船',
    是否: yesNo,
    出入库类别: '1:入库 2:出库',
    港内作业方式: '1:港内 2:港内作业-集改散 3:港内作业-散改集 4:倒垛',
    '客户提单-业务类别': '现货发货 在途发货',
    有无: '1:有 0:无',
    '订单创建-拆分状态': '0:未拆分 1:已拆分',
    '推送状态(总订单)': '0:未推送 1:已推送',
    '货管-港口订单类型': ['1:收货订单 2:疏港订单 3:直取订单 4:过户订单', 'GK_ORDER_TYPE'],
    '货管-一单制类型': '1:一单制 0:非一单制',
  },
  finance: {
    数字资产融资状态: ['0:未融资 10:融资中 20:已质押 50:已解押', 'FINANCE_STATUS'],
    数字资产凭证类型: ['3:合同 4:发票 5:物流凭证 10:货物质检证明 15:货权证明 20:在库证明', 'CERTIFICATE_TYPE'],
    '【澜岳】合同类型': '1:客户监管协议 2:仓库合作协议 3:回购协议',
    结算单类型: ['1:监管费 2:仓储费 3:服务费', 'STATEMENT_TYPE'],
    结算单付款状态: ['0:待付款 5:付款中 10:已付款', 'PAYMENT_STATUS'],
    风险预警来源: '1:系统预警 2:人工上报',
    风险自动处理标识: ['0:人工处理 1:自动处理', 'HANDLE_FLAG'],
    融资意向资金用途: ['1:采购原料 2:补充流动资金 3:支付运费 4:支付仓储费', 'FUND_USE'],
    往来单位银行: ['B01:临江商业银行 B02:澄州农村商业银行股份有限公司临江经济技术开发区支行 B03:海泰银行', 'BANK_CODE'],
    合同状态:
      '0:待提交 2:待确认 4:待盖章 5:待审批 6:已拒绝 10:已生效 15:待移交 20:待各方确认 25:确认拒绝 30:待各方签章 35:签署完成 100:已作废',
    合同签章状态: '0:未签章 10:已签章',
    业务角色: 'RZF:融资方 ZJF:资金方 DBF:担保方 JGF:监管方 CCF:仓储方',
    风险等级: '0:无风险 10:低风险 20:一般风险 30:较高风险 40:高风险',
    发票类型: [invoiceKinds, 'INVOICE_TYPE'],
    支付方式: ['1:银行转账 2:在线支付', 'PAYMENT_TYPE'],
    是否: [yesNo, 'IS_OFFLINE_INVOICE INSURANCE_FLAG CUSTOMER_CONFIRM NEED_PORT_SERVICE'],
  },
  transport: {
    '订单创建-业务类型': '0:集装箱业务 1:散货业务',
    '订单创建-业务条款（新）': '0:门到门 1:港到港 2:门到港 3:港到门 4:门到站 6:站到站 5:站到门',
    '订单创建-作业类型（新）': '0:散货运输 1:重箱运输 2:提空返重 3:提重返空 4:空箱运输',
    '订单创建-地址类型': '0:地址 1:港口 2:站点',
    '物流订单-地址类型': '0:地址 1:港口 2:站点',
    '订单创建-箱型（新）': containers,
    '订单创建-箱属': boxOwners,
    '订单创建-箱类（新）': boxClasses,
    '订单创建-集装箱用途': '0:白货 1:黑货',
    '箱管-箱属': boxOwners,
    '箱管-箱类': boxClasses,
    '箱管-箱型': containers,
    货物单位: '吨 件 箱',
    结算方式: '月结 票结 先款后运输',
    结算量依据: ['1:装货量 2:卸货量 3:取小值', 'SETTLE_TYPE'],
    物流运输方式: '公路运输 铁路运输 水路运输 多式联运',
    多式联运运输方式: '公铁联运 公水联运 铁水联运 公铁水联运',
    '物流合同-装卸货扣罚时间': ['1:合计时间 2:装卸货物分别时间 3:不扣罚', 'LOADGOODS_PUNISH_TIME'],
    '物流合同-单价单位': '元/吨 元/箱 元/车 元/吨公里',
    重量单位: '吨 千克',
    '评价管理-评价类别': '5:非常满意 4:满意 3:一般 2:不满意 1:非常不满意',
    盖章状态: '3:待对方签署 4:待我方签署 10:双方已签署',
    船舶类型: ['1:散货船 2:集装箱船 3:驳船', 'SHIP_TYPE'],
    包装方式: ['1:散装 2:吨袋 3:集装箱', 'PACKAGE_METHOD'],
    上下架状态: ['0:已上架 1:已下架', 'UP_DOWN_STATE'],
    '多式联运-发票类别': '增值税全电专票 增值税全电普票 增值税专用发票 增值税电子专票 增值税普通发票',
  },
}

/** Parses "10:先款后货 20:先货后款" into a map from code to label, keeping the order. */
export const parse = (choices: string) =>
  new Map(choices.split(' ').map(choice => (/^([^:]+):(.+)$/.exec(choice)?.slice(1) ?? [choice, choice]) as [string, string]))

/** By system and caption: "finance/是否". */
export const dictionaries = new Map<string, Map<string, string>>()
const codedBy = new Map<string, Map<string, string>>()
for (const [system, captions] of Object.entries(table))
  for (const [caption, entry] of Object.entries(captions)) {
    const [choices, fields = ''] = [entry].flat()
    const words = parse(choices!)
    dictionaries.set(`${system}/${caption}`, words)
    for (const field of fields.split(' ').filter(Boolean)) codedBy.set(field, words)
  }

export const isCoded = (field: string) => codedBy.has(field)

/** A code that the field may hold, as a number where it is one. */
export function anyCode(field: string, i: number) {
  const codes = [...(codedBy.get(field)?.keys() ?? [])]
  const code = codes[i % codes.length]
  return code && /^\d+$/.test(code) ? Number(code) : code
}

/** Adds a code's label to the record, under all three field names that the server uses for it. */
export function say(record: Record<string, unknown>, field: string, words?: string) {
  if (words) record[field + '_STR'] = record[field + 'STR'] = record[field + '_NAME'] = words
}

/** Adds the labels for every field that holds a code. */
export function sayAll(record: Record<string, unknown>) {
  for (const field of Object.keys(record)) say(record, field, codedBy.get(field)?.get(String(record[field])))
}
