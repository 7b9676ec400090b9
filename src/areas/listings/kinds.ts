/** What a company puts on the market: spot goods, a whole warehouse receipt, or a request for goods that it wants to buy. */
import { seller, transactionSynergy } from '@/protocol/trade'

/**
 * The fields of a listing that `agreeToMargin` sends when it asks whether a margin is due. Both
 * kinds of goods share them; a receipt sends its total price, HANG_AMOUT, instead.
 */
const goods = { margin: ['HANG_SOURCE', 'GOODS_INPRICE', 'GOODS_WEIGHT'] }

/**
 * Everything that differs between the kinds on the server and in navigation, so that shared code
 * can look it up by kind. The three paths of each kind must match the keys in `pages`, or opening
 * them finds no page.
 */
export const kinds = {
  spot: {
    ...goods,
    title: '现货挂牌',
    unlisted: seller.getSellerNotListingPage,
    listed: seller.getSellerListingPage,
    save: seller.getSellerdoSaveListing,
    list: '/pages/apps/coSeller/upSellList',
    form: '/pages/apps/coSeller/upSellNew',
    detail: '/pages/apps/coSeller/upSellDetail',
  },
  request: {
    ...goods,
    title: '挂牌求购',
    unlisted: transactionSynergy.getBuyerNotListingPage,
    listed: transactionSynergy.getBuyerListingPage,
    save: transactionSynergy.getBuyerdoSaveListing,
    list: '/pages/apps/coBuyer/upBuyList',
    form: '/pages/apps/coBuyer/upBuyNew',
    detail: '/pages/apps/coBuyer/upBuyDetail',
  },
  receipt: {
    margin: ['HANG_SOURCE', 'HANG_AMOUT'],
    title: '仓单挂牌',
    unlisted: seller.getCangSellerNotListingPage,
    listed: seller.getCangSellerListingPage,
    save: seller.getCangSellerdoSaveListing,
    list: '/pages/apps/coSeller/upCangdanSellList',
    form: '/pages/apps/coSeller/upCangSellNew',
    detail: '/pages/apps/coSeller/upCangSellDetail',
  },
} as const
/**
 * Taken from the keys above, so a new kind fails to compile until each `Record<Kind, …>`, such as
 * `checks`, has an entry for it.
 */
export type Kind = keyof typeof kinds
