/** For the sweep: who has business on a page, and how they come to one that needs a query. */
import type { PagePath } from '../src/areas/pages'

const people: [path: RegExp, user: string][] = [
  [/regulator/, 'regulator'],
  [/storager/, 'keeper'],
  [/funder|Zj$/, 'funder'],
  [/supply\/|fund\//, 'borrower'],
  [/seller|purchaseBidding|inqueryDetail/i, 'seller'],
]
export const personOf = (path: string) => people.find(([part]) => part.test(path))?.[1] ?? 'buyer'

/** The page that it is opened from, and the words or selectors of what is tapped there. Where no screen leads to it, the query itself. */
export type Roads = Partial<Record<PagePath, [from: PagePath, ...taps: string[]] | Record<string, unknown>>>

const CARD = '.cards-group > *'

export const roads: Roads = {
  // account
  '/pages/index/login/zhongtai': ['/pages/apps/my/trade', '澜问宝'],
  // auctions
  '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail': ['/pages/apps/buyer/purchaseHall/purchaseBiddingList', '场次公告'],
  '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail': ['/pages/apps/buyer/purchaseHall/purchaseBiddingList', '竞价状态', '已成交', '确定', '中标公告'],
  '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail': ['/pages/apps/buyer/purchaseHall/purchaseBiddingList', '竞价参与'],
  '/pages/apps/buyer/salesHall/salesBiddingDetail': ['/pages/apps/buyerBidding/inBidding', '参加竞价'],
  '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail': ['/pages/apps/buyer/salesHall/salesBiddingList', '场次公告'],
  '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail': ['/pages/apps/buyer/salesHall/salesBiddingList', '竞价状态', '已成交', '确定', '中标公告'],
  '/pages/apps/sellerBidding/biddingResultDetail': ['/pages/apps/sellerBidding/biddingResult', '成交结果'],
  '/pages/apps/sellerBidding/payNoticeDetail': ['/pages/apps/sellerBidding/sellerServicePayment', '查看详情'],
  '/pages/apps/sellerBidding/createPay': ['/pages/apps/sellerBidding/biddingResult', '缴纳服务费'],
  '/pages/apps/buyerBidding/biddingResultDetail': ['/pages/apps/buyerBidding/biddingResult', '成交结果'],
  '/pages/apps/buyerBidding/createPay': ['/pages/apps/buyerBidding/biddingResult', '缴纳服务费'],
  // contracts
  '/pages/apps/buyerContract/contractCreate': ['/pages/apps/buyerContract/contractPending', '合同登记'],
  '/pages/apps/buyerContract/contractSign': ['/pages/apps/buyerContract/contractApproval', '签章'],
  '/pages/apps/sellerContract/contractCreate': ['/pages/apps/sellerContract/contractPending', '合同登记'],
  '/pages/apps/sellerContract/contractSign': ['/pages/apps/sellerOrder/sellerOrderDetail', '合同签章'],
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
  '/pages/apps/buyerInvoice/invoiceNew': ['/pages/apps/integratedWorkbench/invoicePendingList', '开票申请'],
  '/pages/apps/sellerDelivery/deliveryAdd': ['/pages/apps/sellerDelivery/deliveryPending', '新增发货'],
  '/pages/apps/sellerDelivery/deliveryDetail': ['/pages/apps/sellerDelivery/deliveryNotice', '查看详情'],
  '/pages/apps/sellerDelivery/deliverySign': ['/pages/apps/sellerDelivery/deliveryRecord', '附件', '签章'],
  '/pages/apps/sellerSettle/sellSettleDetail': ['/pages/apps/sellerSettle/settleManage', '结算确认'],
  '/pages/apps/sellerSettle/settleAdd': ['/pages/apps/sellerSettle/settleListPending', CARD, '结算登记'],
  '/pages/apps/sellerSettle/sellSettleResisterDetail': ['/pages/apps/sellerSettle/settleList', '查看详情'],
  // home
  '/pages/apps/information/informationDetail': ['/pages/apps/information/informationList', CARD],
  '/pages/apps/deal/dealList': ['/pages/index/index', '查看更多'],
  // listings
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
  // trade-hall
  '/pages/apps/buyer/salesHall/salesHallDetail': ['/pages/apps/buyer/salesHall/salesHallList', CARD],
  '/pages/apps/buyer/shopping/shoppinMakeSure': ['/pages/apps/buyer/salesHall/salesHallDetail', '立即购买', '确定'],
  '/pages/apps/buyer/shopping/shoppingSuccess': ['/pages/apps/buyer/shopping/shoppinMakeSure', '立即购买'],
  '/pages/apps/buyer/order/buyerOrderDetail': ['/pages/apps/buyer/order/buyerOrderList', '查看详情'],
  '/pages/apps/buyer/order/shipLogistic': ['/pages/apps/buyer/order/buyerOrderDetail', '.section-tabs [role=tab]', '物流轨迹'],
  '/pages/apps/buyer/order/quoriMap': ['/pages/apps/buyer/order/buyerOrderDetail', '物流轨迹'],
  '/pages/apps/buyer/address/addressList': ['/pages/apps/my/trade', '地址管理'],
  '/pages/apps/buyer/address/addressDetail': ['/pages/apps/buyer/address/addressList', '编辑'],
  '/pages/apps/sellerOrder/sellerOrderDetail': ['/pages/apps/sellerOrder/sellerOrderList', '查看详情'],
  // workbench
  '/pages/apps/integratedWorkbench/allOrderDetail': ['/pages/apps/integratedWorkbench/allOrderList', '查看总订单详情'],
}
