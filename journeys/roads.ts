/** For the sweep: which user opens each page, and how they navigate to a page that needs a query. */
import type { PagePath } from '../src/areas/pages'
import { number } from '../stand-in/seeds'

/**
 * The rows are tried from top to bottom and the first match wins, so their order is part of the
 * rule. '/pages/apps/supply/financing/project/detailZj' fits both the funder row, by its ending,
 * and the borrower row, by 'supply/'; it goes to 'funder' only because that row stands higher.
 * 'fund/' needs its slash, or it would also fit 'funder/'. The last row ignores case, which is how
 * 'coSeller' is caught, and the slash before 'inqueryDetail' keeps 'buyerInqueryDetail' out of it.
 * Keep the patterns free of the g flag: test() would then remember its position between calls.
 */
const people: [path: RegExp, user: string][] = [
  [/regulator/, 'regulator'],
  [/storager/, 'keeper'],
  [/funder|Zj$/, 'funder'],
  [/supply\/|fund\//, 'borrower'],
  [/seller|purchaseBidding|\/inqueryDetail/i, 'seller'],
]
/**
 * Takes the user from the first row whose pattern fits and falls back to 'buyer', so an unknown
 * path gives a user too and not undefined: '/pages/apps/buyerPay/createPay' fits no row and is
 * opened by 'buyer'. Pass the bare path, because 'Zj$' looks at its very end; with a query behind
 * it, '.../project/detailZj' would fall through to 'borrower'. The answer belongs to the path
 * asked about, not to a whole road: 'inqueryDetail' gives 'seller', while the 'inqueryList' its
 * road starts from gives 'buyer'.
 */
export const personOf = (path: string) => people.find(([part]) => part.test(path))?.[1] ?? 'buyer'

/** Per page: the page to start from and the texts or selectors to tap there; or, if no screen leads to it, the query itself. */
export type Roads = Partial<Record<PagePath, [from: PagePath, ...taps: string[]] | Record<string, unknown>>>

/**
 * Stands for the card itself, on lists where a tap on the card opens the page or selects the
 * entry, so that there is no button text to name. The '>' takes only direct children of the group;
 * without it, everything nested inside a card would match as well. It can match several cards at
 * once. For 'createPay' and 'settleAdd' it comes before the button, because an entry has to be
 * selected before 付款 or 结算登记 can act on it.
 */
const CARD = '.cards-group > *'

/**
 * An array is a road to walk and a plain object is a query to open the page with. Roads can build
 * on each other: 'shoppingSuccess' starts at 'shoppinMakeSure', which starts at 'salesHallDetail',
 * which starts at 'salesHallList', so a new entry must not close a circle. Taps run in the order
 * written, and a repeated 确定 is a second tap, not a duplicate to remove. Page paths are checked by
 * type, but taps are plain strings, so a renamed button or class goes unnoticed until the road is
 * walked. Each selector here starts with a dot; the labels don't.
 */
export const roads: Roads = {
  // account
  '/pages/index/login/zhongtai': ['/pages/apps/my/trade', '隐私政策'],
  // agreements
  '/pages/apps/supply/financing/contract/supervise/detail': ['/pages/apps/supply/financing/contract/supervise/index', '确认'],
  '/pages/apps/supply/financing/contract/supervise/sign': ['/pages/apps/supply/financing/contract/supervise/index', '签章'],
  '/pages/apps/supply/financing/contract/repurchase/detail': ['/pages/apps/supply/financing/contract/repurchase/index', '确认'],
  '/pages/apps/supply/financing/contract/repurchase/sign': ['/pages/apps/supply/financing/contract/repurchase/index', '签章'],
  '/pages/apps/funder/contract/repurchase/detail': ['/pages/apps/funder/contract/repurchase/index', '确认'],
  '/pages/apps/funder/contract/repurchase/sign': ['/pages/apps/funder/contract/repurchase/index', '签章'],
  '/pages/apps/regulator/contract/supervise/detail': ['/pages/apps/regulator/contract/supervise/index', '更多', '查看'],
  '/pages/apps/regulator/contract/supervise/sign': ['/pages/apps/regulator/contract/supervise/index', '签章'],
  '/pages/apps/regulator/contract/supervise/audit': ['/pages/apps/regulator/contract/supervise/index', '更多', '审核流程'],
  '/pages/apps/regulator/contract/warehouse/detail': ['/pages/apps/regulator/contract/warehouse/index', '更多', '查看'],
  '/pages/apps/regulator/contract/warehouse/sign': ['/pages/apps/regulator/contract/warehouse/index', '签章'],
  '/pages/apps/regulator/contract/warehouse/audit': ['/pages/apps/regulator/contract/warehouse/index', '更多', '审核流程'],
  '/pages/apps/regulator/contract/repurchase/detail': ['/pages/apps/regulator/contract/repurchase/index', '更多', '查看'],
  '/pages/apps/regulator/contract/repurchase/sign': ['/pages/apps/regulator/contract/repurchase/index', '签章'],
  '/pages/apps/regulator/contract/repurchase/audit': ['/pages/apps/regulator/contract/repurchase/index', '更多', '审核流程'],
  // auctions
  '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail': ['/pages/apps/buyer/purchaseHall/purchaseBiddingList', '场次公告'],
  '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail': [
    '/pages/apps/buyer/purchaseHall/purchaseBiddingList',
    '竞价状态',
    '已成交',
    '确定',
    '中标公告',
  ],
  '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail': ['/pages/apps/buyer/purchaseHall/purchaseBiddingList', '竞价参与'],
  '/pages/apps/buyer/salesHall/salesBiddingDetail': ['/pages/apps/buyerBidding/inBidding', '参加竞价'],
  '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail': ['/pages/apps/buyer/salesHall/salesBiddingList', '场次公告'],
  '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail': [
    '/pages/apps/buyer/salesHall/salesBiddingList',
    '竞价状态',
    '已成交',
    '确定',
    '中标公告',
  ],
  '/pages/apps/sellerBidding/biddingResultDetail': ['/pages/apps/sellerBidding/biddingResult', '成交结果'],
  '/pages/apps/sellerBidding/payNoticeDetail': ['/pages/apps/sellerBidding/sellerServicePayment', '查看详情'],
  '/pages/apps/sellerBidding/createPay': ['/pages/apps/sellerBidding/biddingResult', '缴纳服务费'],
  '/pages/apps/buyerBidding/biddingResultDetail': ['/pages/apps/buyerBidding/biddingResult', '成交结果'],
  '/pages/apps/buyerBidding/payNoticeDetail': ['/pages/apps/buyerBidding/buyerServicePayment', '查看详情'],
  '/pages/apps/buyerBidding/createPay': ['/pages/apps/buyerBidding/biddingResult', '缴纳服务费'],
  // contracts
  '/pages/apps/buyerContract/contractCreate': ['/pages/apps/buyerContract/contractPending', '合同登记'],
  '/pages/apps/buyerContract/contractSign': ['/pages/apps/buyerContract/contractApproval', '签章', '请选择签章人', '公章', '确定', '确认'],
  '/pages/apps/sellerContract/contractCreate': ['/pages/apps/sellerContract/contractPending', '合同登记'],
  '/pages/apps/sellerContract/contractSign': ['/pages/apps/sellerOrder/sellerOrderList', '查看详情', '合同签章'],
  // fees
  '/pages/apps/fund/feeSettlement/detail': ['/pages/apps/fund/feeSettlement/index', '详情'],
  '/pages/apps/supply/financing/payment/add': ['/pages/apps/supply/financing/payment/index', '修改'],
  '/pages/apps/supply/financing/payment/detail': ['/pages/apps/supply/financing/payment/index', '详情'],
  '/pages/apps/supply/financing/payment/webview': ['/pages/apps/supply/financing/payment/index', '继续付款', '确定'],
  '/pages/apps/supply/financing/invoiceApply/add': ['/pages/apps/supply/financing/invoiceApply/index', '编辑'],
  '/pages/apps/supply/financing/invoiceApply/detail': ['/pages/apps/supply/financing/invoiceApply/index', '详情'],
  '/pages/apps/regulator/feeSettlement/detail': ['/pages/apps/regulator/feeSettlement/index', '详情'],
  '/pages/apps/regulator/payment/detail': ['/pages/apps/regulator/payment/index', '收款确认'],
  '/pages/apps/regulator/invoiceApply/detail': ['/pages/apps/regulator/invoiceApply/index', '确认'],
  // financing
  '/pages/apps/supply/financing/finance/detail': ['/pages/apps/supply/financing/finance/index', '产品详情'],
  '/pages/apps/supply/financing/finance/webview': ['/pages/apps/supply/financing/finance/index', '展开更多', '去融资'],
  '/pages/apps/supply/financing/scfApply/add': ['/pages/apps/supply/financing/scfApply/index', '编辑'],
  '/pages/apps/supply/financing/scfApply/detail': ['/pages/apps/supply/financing/scfApply/index', '详情'],
  '/pages/apps/supply/financing/scfApply/sign': ['/pages/apps/supply/financing/scfApply/add', '签章并提交'],
  '/pages/apps/supply/financing/project/detail': ['/pages/apps/supply/financing/project/index', '查看详情'],
  '/pages/apps/supply/financing/project/detailZj': ['/pages/apps/supply/financing/project/indexZj', '审核'],
  '/pages/apps/regulator/apply/audit/detail': ['/pages/apps/regulator/apply/audit/index', '详情'],
  '/pages/apps/regulator/project/risk/detail': ['/pages/apps/regulator/project/risk/index', '详情'],
  '/pages/apps/regulator/project/track/detail': ['/pages/apps/regulator/project/track/index', '查看详情'],
  '/pages/apps/storager/assess/audit/detail': ['/pages/apps/storager/assess/audit/index', '详情'],
  // forecasts
  '/pages/apps/portOperations/businessManagement/portGatheringDetail': [
    '/pages/apps/portOperations/businessManagement/portGatheringList',
    '修改',
  ],
  '/pages/apps/portOperations/businessManagement/directOperationDetail': [
    '/pages/apps/portOperations/businessManagement/directOperationList',
    '修改',
  ],
  '/pages/apps/portOperations/businessManagement/portClearanceDetail': [
    '/pages/apps/portOperations/businessManagement/portClearanceList',
    '修改',
  ],
  '/pages/apps/portOperations/businessManagement/portOperationDetail': [
    '/pages/apps/portOperations/businessManagement/portOperationlist',
    '修改',
  ],
  '/pages/apps/portOperations/businessManagement/transferForecastDetail': [
    '/pages/apps/portOperations/businessManagement/transferForecastList',
    '修改',
  ],
  '/pages/apps/portOperations/businessManagement/selectInventoryList': [
    '/pages/apps/portOperations/businessManagement/portOperationDetail',
    '现货物资',
  ],
  '/pages/apps/portOperations/businessManagement/selectPortGoods': [
    '/pages/apps/portOperations/businessManagement/portGatheringDetail',
    '新增',
  ],
  '/pages/apps/portOperations/businessManagement/inventorySummaryList': { WAREHOUSE_CODE: 'P01', WAREHOUSE_NAME: '澄州港' },
  // fulfilment
  '/pages/apps/buyerPay/createPay': ['/pages/apps/buyerPay/payPendingList', CARD, '付款'],
  '/pages/apps/buyerPay/payNoticeDetail': ['/pages/apps/buyerPay/payNotice', '详情'],
  '/pages/apps/buyerDelivery/deliveryAdd': ['/pages/apps/buyerDelivery/deliveryPending', '申请发货'],
  '/pages/apps/buyerDelivery/deliveryAddKucun': ['/pages/apps/buyerDelivery/deliveryPending', '库存提货'],
  '/pages/apps/buyerDelivery/seletKucun': ['/pages/apps/buyerDelivery/deliveryAddKucun', '选择提货仓库'],
  '/pages/apps/buyerDelivery/confirmDelivery': ['/pages/apps/buyerDelivery/deliveryRecords', '签收确认'],
  '/pages/apps/buyerDelivery/deliveryDetail': ['/pages/apps/buyerDelivery/deliveryList', '查看详情'],
  '/pages/apps/buyerSettle/buyerSettleDetail': ['/pages/apps/buyerSettle/buyerSettleList', '结算确认'],
  '/pages/apps/buyerInvoice/invoiceDetail': ['/pages/apps/buyerInvoice/invoiceList', '查看详情'],
  '/pages/apps/buyerInvoice/chooseSettleList': [
    '/pages/apps/buyerInvoice/invoiceListNew',
    '请选择开票方',
    '海泰能源有限公司',
    '确定',
    '选择结算明细',
  ],
  '/pages/apps/buyerInvoice/invoiceNew': ['/pages/apps/integratedWorkbench/invoicePendingList', '开票申请'],
  '/pages/apps/sellerDelivery/deliveryAdd': ['/pages/apps/sellerDelivery/deliveryPending', '新增发货'],
  '/pages/apps/sellerDelivery/deliveryDetail': ['/pages/apps/sellerDelivery/deliveryNotice', '查看详情'],
  '/pages/apps/sellerDelivery/deliverySign': ['/pages/apps/sellerDelivery/deliveryRecord', '附件', '签章'],
  '/pages/apps/sellerSettle/sellSettleDetail': ['/pages/apps/sellerSettle/settleManage', '结算确认'],
  '/pages/apps/sellerSettle/settleAdd': ['/pages/apps/sellerSettle/settleListPending', CARD, '结算登记'],
  '/pages/apps/sellerSettle/sellSettleResisterDetail': ['/pages/apps/sellerSettle/settleList', '查看详情'],
  // home
  '/pages/apps/information/informationList': ['/pages/oldIndex/indexHangqing', '查看更多'],
  '/pages/apps/information/informationDetail': ['/pages/apps/information/informationList', CARD],
  '/pages/apps/deal/dealList': ['/pages/index/index', '查看更多'],
  // listings
  // Only iPhones are led here.
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': { code: number('XJ', 0), type: 'notice' },
  '/pages/apps/buyer/salesHall/inqueryDetail': ['/pages/apps/buyer/salesHall/inqueryList', '报价'],
  '/pages/apps/coBuyer/upBuyNew': ['/pages/apps/coBuyer/upBuyList', '修改'],
  '/pages/apps/coBuyer/upBuyDetail': ['/pages/apps/coBuyer/upBuyList', '已上架', '查看详情'],
  '/pages/apps/coSeller/upSellNew': ['/pages/apps/coSeller/upSellList', '修改'],
  '/pages/apps/coSeller/upCangSellNew': ['/pages/apps/coSeller/upCangdanSellList', '修改'],
  '/pages/apps/coSeller/upSellDetail': ['/pages/apps/coSeller/upSellList', '已上架', '查看详情'],
  '/pages/apps/coSeller/upCangSellDetail': ['/pages/apps/coSeller/upCangdanSellList', '已上架', '查看详情'],
  '/pages/apps/buyerInquiry/buyerInqueryDetail': ['/pages/apps/buyerInquiry/buyerInquiryList', '修改'],
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': ['/pages/apps/buyerInquiry/buyerInquiryList', '报价信息'],
  '/pages/apps/buyerInquiry/buyerWindDetail': ['/pages/apps/buyerInquiry/buyerInquiryResult', '中选确认'],
  // loans
  '/pages/apps/supply/financing/repaymentapply/add': ['/pages/apps/supply/financing/repaymentapply/index', '修改'],
  '/pages/apps/supply/financing/repaymentapply/detail': ['/pages/apps/supply/financing/repaymentapply/index', '查看详情'],
  '/pages/apps/supply/financing/repaymentregistration/add': ['/pages/apps/supply/financing/repaymentapply/index', '还款登记'],
  '/pages/apps/supply/financing/repaymentregistration/detail': ['/pages/apps/supply/financing/repaymentregistration/index', '查看详情'],
  '/pages/apps/supply/financing/repaymentregistration/sign': [
    '/pages/apps/supply/financing/repaymentregistration/index',
    '修改',
    '签章并提交',
  ],
  '/pages/apps/supply/financing/repaymentregistration/detailZj': ['/pages/apps/supply/financing/repaymentregistration/indexZj', '审核'],
  '/pages/apps/supply/financing/repaymentregistration/signZj': [
    '/pages/apps/supply/financing/repaymentregistration/detailZj',
    '审核',
    '通过',
    '签章并提交',
  ],
  '/pages/apps/funder/redeemAudit/detail': ['/pages/apps/funder/redeemAudit/index', '审核'],
  '/pages/apps/regulator/project/repayRegister/detail': ['/pages/apps/regulator/project/repayRegister/index', '详情'],
  '/pages/apps/regulator/project/repurchasePlan/detail': ['/pages/apps/regulator/project/repurchasePlan/index', '详情'],
  // logistics-contracts
  '/pages/apps/multipleOperations/contractManagement/contractRegistration': [
    '/pages/apps/multipleOperations/contractManagement/contractList',
    '修改',
  ],
  '/pages/apps/multipleOperations/contractManagement/contractDetail': [
    '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao',
    CARD,
  ],
  '/pages/apps/multipleOperations/contractManagement/contractEditeRegistration': [
    '/pages/apps/multipleOperations/contractManagement/contractEditList',
    '修改',
  ],
  '/pages/apps/multipleOperations/contractManagement/contractEditDetail': [
    '/pages/apps/multipleOperations/contractManagement/contractEditList',
    CARD,
  ],
  '/pages/apps/multipleOperations/contractManagement/openQySignWin': [
    '/pages/apps/multipleOperations/contractManagement/contractDetailBaobiao',
    '签章',
    '确定',
    '.seal',
    '确定',
  ],
  '/pages/apps/multipleOperations/contractManagement/openQySignChangeWin': [
    '/pages/apps/multipleOperations/contractManagement/contractEditList',
    '签章',
    '确定',
    '.seal',
    '确定',
  ],
  // logistics-orders
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew': [
    '/pages/apps/multipleOperations/orderManageMent/orderRegistrationList',
    '修改',
  ],
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationDetail': [
    '/pages/apps/multipleOperations/orderManageMent/orderBaobiao',
    '查看详情',
  ],
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisDetail': [
    '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisList',
    '修改',
  ],
  '/pages/apps/multipleOperations/comparePriceManagement/selectCompany': [
    '/pages/apps/multipleOperations/comparePriceManagement/comparePriceResultList',
    '选择承运商',
  ],
  '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplyDetail': [
    '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplayList',
    '修改',
  ],
  '/pages/apps/multipleOperations/rentBoxManagement/rendBoxDetail': [
    '/pages/apps/multipleOperations/rentBoxManagement/rendBoxList',
    '修改',
  ],
  '/pages/apps/vexaOrder/vexaOrderDetail': ['/pages/apps/vexaOrder/orderManage', '查看详情'],
  '/pages/apps/buyer/line/logisticNew': {
    data: { DD_TYPE_STARTAREASTR: '太原东站', DD_TYPE_DESTINATIONSTR: '澄州港', ORG_CODE: 'carrier2' },
  },
  // multimodal
  '/pages/apps/multipleOperations/multipleList': [
    '/pages/apps/multipleOperations/multipleIndex',
    '.portal[aria-label=精品路线] .section-head button',
  ],
  '/pages/apps/multipleOperations/multipleDetail': ['/pages/apps/multipleOperations/multipleList', CARD],
  '/pages/apps/multipleOperations/submitMultiple': ['/pages/apps/multipleOperations/multipleDetail', '立即下单'],
  '/pages/apps/multipleOperations/multipleGxList': [
    '/pages/apps/multipleOperations/multipleIndex',
    '.portal[aria-label=供需大厅] .section-head button',
  ],
  '/pages/apps/multipleOperations/multipleGxDetail': ['/pages/apps/multipleOperations/multipleGxList', CARD],
  '/pages/apps/multipleOperations/multipleServe': ['/pages/apps/multipleOperations/multipleIndex', '国际航线'],
  '/pages/apps/multipleOperations/carrier': ['/pages/apps/multipleOperations/priceResult', '选择承运商'],
  '/pages/apps/multipleOperations/priceResultDetail': ['/pages/apps/multipleOperations/priceResult', CARD],
  // port
  '/pages/apps/portOperations/submitPort': ['/pages/apps/portOperations/portIndex', '在线下单'],
  '/pages/apps/portOperations/businessManagement/portContractDetail': [
    '/pages/apps/portOperations/businessManagement/portContractList',
    '查看详情',
  ],
  // receipts
  '/pages/apps/supply/financing/inventory/sign': ['/pages/apps/supply/financing/inventory/index', '.camera'],
  '/pages/apps/supply/financing/receipt/detail': ['/pages/apps/supply/financing/receipt/index', '详情'],
  '/pages/apps/supply/financing/receiptApply/add': ['/pages/apps/supply/financing/receiptApply/index', '编辑'],
  '/pages/apps/supply/financing/receiptApply/detail': ['/pages/apps/supply/financing/receiptApply/index', '详情'],
  '/pages/apps/supply/financing/receiptSplit/add': ['/pages/apps/supply/financing/receiptSplit/index', '创建拆分'],
  '/pages/apps/supply/financing/receiptSplit/detail': ['/pages/apps/supply/financing/receiptSplit/index', '详情'],
  '/pages/apps/supply/financing/receiptCancel/detail': ['/pages/apps/supply/financing/receiptCancel/index', '详情'],
  '/pages/apps/supply/financing/transferRecord/detail': ['/pages/apps/supply/financing/transferRecord/index', '转让确认'],
  '/pages/apps/regulator/assets/receipt/detail': ['/pages/apps/regulator/assets/receipt/index', '详情'],
  '/pages/apps/regulator/assets/pledge/video': ['/pages/apps/regulator/assets/pledge/index', '.camera'],
  '/pages/apps/storager/receipt/manage/detail': ['/pages/apps/storager/receipt/manage/index', '详情'],
  '/pages/apps/storager/receipt/transferRecord/detail': ['/pages/apps/storager/receipt/transferRecord/index', '详情'],
  '/pages/apps/storager/receipt/apply/detail': ['/pages/apps/storager/receipt/apply/index', '详情'],
  '/pages/apps/storager/receipt/split/detail': ['/pages/apps/storager/receipt/split/index', '详情'],
  '/pages/apps/storager/receipt/cancel/detail': ['/pages/apps/storager/receipt/cancel/index', '详情'],
  // risks
  '/pages/apps/regulator/risk/riskManage/trackList': ['/pages/apps/regulator/risk/riskManage/index', '跟踪记录'],
  // trade-hall
  '/pages/apps/buyer/salesHall/salesHallDetail': ['/pages/apps/buyer/salesHall/salesHallList', CARD],
  '/pages/apps/buyer/shopping/shoppinMakeSure': ['/pages/apps/buyer/salesHall/salesHallDetail', '立即购买', '确定'],
  '/pages/apps/buyer/shopping/shoppingSuccess': ['/pages/apps/buyer/shopping/shoppinMakeSure', '立即购买'],
  '/pages/apps/buyer/order/buyerOrderDetail': ['/pages/apps/buyer/order/buyerOrderList', '查看详情'],
  '/pages/apps/buyer/order/shipLogistic': { data: { DATAS_SHIPMMSINUM: '412000001', CONSIGN_ADATE: '2026-01-05 08:00:00' } },
  '/pages/apps/buyer/order/quoriMap': { info: { DATAS_CARNUM: '晋A12345', CARNUM_COLOR: '黄色', CONSIGN_ADATE: '2026-01-05 08:00:00' } },
  '/pages/apps/buyer/address/addressList': ['/pages/apps/my/trade', '地址管理'],
  '/pages/apps/buyer/address/addressDetail': ['/pages/apps/buyer/address/addressList', '编辑'],
  '/pages/apps/sellerOrder/sellerOrderDetail': ['/pages/apps/sellerOrder/sellerOrderList', '查看详情'],
  // waybills
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetail': [
    '/pages/apps/multipleOperations/waybillMamagement/wayBillList',
    '运单信息',
    '运单跟踪',
  ],
  '/pages/apps/multipleOperations/waybillMamagement/wayBillOrderDetail': [
    '/pages/apps/multipleOperations/waybillMamagement/wayBillList',
    '订单跟踪',
  ],
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailListDetail': [
    '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailList',
    '查看详情',
  ],
  '/pages/apps/multipleOperations/waybillMamagement/openQySignWin': [
    '/pages/apps/multipleOperations/waybillMamagement/returnList',
    '签章',
    '确定',
    '.seal',
    '确定',
  ],
  '/pages/apps/multipleOperations/settleManagement/addInvioce': ['/pages/apps/multipleOperations/settleManagement/settleList', '要求开票'],
  '/pages/apps/multipleOperations/settleManagement/settleDetail': [
    '/pages/apps/multipleOperations/settleManagement/settleDetailBaobiao',
    '查看详情',
  ],
  '/pages/apps/multipleOperations/evaluationManagement/addEvaluation': [
    '/pages/apps/multipleOperations/evaluationManagement/evaluationList',
    '评价',
  ],
  '/pages/apps/multipleOperations/evaluationManagement/addFeedback': [
    '/pages/apps/multipleOperations/evaluationManagement/complaintList',
    '反馈',
  ],
  '/pages/apps/multipleOperations/evaluationManagement/evaluationComplainDetail': [
    '/pages/apps/multipleOperations/evaluationManagement/evaluationList',
    '已评价',
    '查看详情',
  ],
  '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView': [
    '/pages/apps/multipleOperations/evaluationManagement/evaluationComplainDetail',
    '查看',
  ],
  // workbench
  '/pages/apps/integratedWorkbench/allOrderDetail': ['/pages/apps/integratedWorkbench/allOrderList', '查看总订单详情'],
}
