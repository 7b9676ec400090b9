/** What the portals show of the business, and the platform's news and prices. */
import { goods as catalogue } from '../goods'
import { detail, list, open, paged, type Area, type Operation } from '../operations'
import { company, nobody } from '../people'
import { kind } from '../records'
import { day } from '../seeds'
import { bout } from './trade/auctions'
import { listedGoods, order } from './trade/trade-hall'

/**
 * Answers the portals' queries for listings, auctions, completed deals, member companies, news and
 * price charts. Trade rows are filtered from their kinds at each request and shown as `nobody`, so
 * the result does not depend on who is logged in. Articles are built once from the headline text,
 * and price curves are calculated from the catalogue at each request. Reading an article is
 * counted by a separate operation, which changes the stored row.
 */
const channels = ['大宗快报', '新闻资讯', '平台公告'].map((TITLE, i) => ({ TITLE, CHANNEL_ID: `CH${i + 1}` }))

/**
 * Each line is one digit, a space and the title. The digit selects the channel, so `2` leads to
 * `CH2`, and the code below cuts at fixed positions; a blank line in between would become a broken
 * article.
 */
const headlines = `
1 秦皇岛港动力煤价格小幅回升，5500大卡报768.5元/吨
1 山西主焦煤竞拍溢价成交，焦企补库意愿增强
1 唐山钢坯上调20元，螺纹钢现货跟涨
1 环渤海四港煤炭库存连续三周下降
1 铁精粉到港量增加，港口现货价格承压
1 冶金焦第二轮提涨落地，累计上涨100元/吨
1 沿海电厂日耗回升，长协煤兑现率保持高位
1 大秦线检修结束，日均运量恢复至110万吨
1 甲醇港口库存创年内新低
1 热轧卷板出口询单增多，华东价格坚挺
1 无烟煤小块需求平稳，晋城地区价格持稳
1 电解铜现货升水收窄，下游按需采购
1 进口焦煤通关量回升，口岸报价下调10元
2 《煤炭物流绿色运输指南》发布，鼓励公转铁、公转水
2 全国铁路货运量连续五个月同比增长
2 多地港口推进无纸化放货，提货时间缩短一半
2 供应链金融新规征求意见，强调仓单真实可查
3 关于夜间港口作业安排的通知
3 关于开展平台会员企业信息核验的公告
3 电子仓单注销流程优化说明
3 节假日客服值班安排
3 平台服务协议更新说明`

/**
 * The first paragraph is kept apart so that the price table can stand between it and the rest.
 */
const [lead, ...rest] = [
  '据平台监测，本周主流市场成交活跃度较上周有所提升，贸易商报价以稳为主，下游企业维持按需采购。',
  '港口方面，到港车辆与船舶作业有序，库存结构持续优化。业内预计短期内价格将延续窄幅震荡。',
  '提示：以上信息供会员企业参考，交易价格以双方签订的合同为准。',
].map(text => `<p style="text-indent:2em">${text}</p>`)
/**
 * The first four goods get made-up changes of -5, 0, 5 and 10.
 */
const table = `<table border="1" cellpadding="6"><tr><th>品种</th><th>价格（元/吨）</th><th>涨跌</th></tr>${catalogue
  .slice(0, 4)
  .map(
    ({ PARTSNAME_NAME, GOODS_SPEC, price }, i) => `<tr><td>${PARTSNAME_NAME} ${GOODS_SPEC}</td><td>${price}</td><td>${i * 5 - 5}</td></tr>`,
  )
  .join('')}</table>`
const link = '<p>附件：<a href="/stand-in/files/sample/作业安排.pdf">作业安排.pdf</a></p>'

/**
 * Article `i` is dated `i` days back. The gaps are deliberate variety: every fourth article has no
 * publishing date and every fifth no picture. Channel 1 gets the price table and channel 3 the
 * attachment link.
 */
const article = kind('资讯', 'CHANNEL_CONTENT_ID', '', {
  open: true,
  mark: 'ZX',
  seeds: headlines
    .trim()
    .split('\n')
    .map((line, i) => ({
      CHANNEL_ID: `CH${line[0]}`,
      CHANNEL_CONTENT_BILLCODE: `NR${1001 + i}`,
      TITLE: line.slice(2),
      CONTENT: [lead, line[0] === '1' ? table : '', ...rest, line[0] === '3' ? link : ''].join(''),
      PUBLISH_DATE: i % 4 === 3 ? '' : `${day(-i)} 09:30:00`,
      DATA_SYSTEMDATE: `${day(-i)} 08:15:00`,
      fileList: i % 5 === 4 ? [] : [{ FILE_PATH: `sample/${line.slice(2, 14)}.png` }],
      READ_COUNT: 0,
    })),
})

/** A price history that ends at today's price: it fluctuates, but is deterministic. */
function trend(end: number, days: number, step: number) {
  // Two sine waves of different length are added, and `step` shifts them so that the two ports
  // don't run in parallel. Their sum stays within ±0.052.
  const way = Array.from({ length: days }, (_, i) => Math.sin(i / 9 + step) * 0.04 + Math.sin(i / 2.3 + step * 2) * 0.012)
  // Subtracting the first value makes the first entry equal to `end`, and `reverse` moves it to
  // the last day. Doubling, rounding and halving gives steps of 0.5: 768.3 becomes 768.5.
  return way.map(part => Math.round(end * (1 + part - way[0]!) * 2) / 2).reverse()
}
/**
 * The picked places must exist in the catalogue. `price` is kept for the chart and left out where
 * the names are listed.
 */
const priced = [catalogue[0]!, catalogue[7]!, catalogue[13]!].map(({ PARTSNAME_CODE, PARTSNAME_NAME, price }) => ({
  CODE: PARTSNAME_CODE,
  VALUE: PARTSNAME_NAME,
  price,
}))
/**
 * An unknown code falls back to the first of the priced goods, so the chart is never empty for
 * want of a match.
 */
const priceTrend: Operation = ({ PNTREE_CODE, rangeDay }) => {
  const { price } = priced.find(({ CODE }) => CODE === PNTREE_CODE) ?? priced[0]!
  // A missing, zero or non-numeric range counts as 30 days. For 7 days the axis runs from day -6
  // to day 0, which matches the length of both curves.
  const days = Number(rangeDay) || 30
  return {
    list: {
      chartData: {
        xAxisData: Array.from({ length: days }, (_, i) => day(i + 1 - days).replaceAll('-', '/')),
        seriesData: [
          { name: '澄州港', data: trend(price, days, 1) },
          { name: '临江港', data: trend(price * 1.02, days, 2) },
        ],
      },
    },
  }
}

/** `type`: for sale (1) or wanted (2). `source`: plain goods (0) or a warehouse receipt (1). */
const listed = (type: number, source: number) =>
  listedGoods.all
    .filter(row => row.LISTING_STATUS === 1 && row.HANG_TYPE === type && row.HANG_SOURCE === source)
    .slice(0, 10)
    .map(row => listedGoods.show(row, nobody))
/**
 * Adds the seller's name under the field `SUPPLIER`, on top of the ordinary sale listings.
 */
const recommended = () => listed(1, 0).map(row => ({ ...row, SUPPLIER: row.MEMBER_NAME }))
/**
 * The first goods line is spread before the auction, so where both have a field the auction's
 * value wins.
 */
const sales = () =>
  bout.all.filter(row => row.BUSINESS_TYPE === 1 && row.BOUT_STATUS < 50).map(row => ({ ...row.goods[0], ...bout.show(row, nobody) }))

/** The latest completed trades, from listings (`type` 1) or other sources (2). They count alternately as wanted (0) and offered (1). */
const deals: Operation = ({ type, ORDER_TRIAGE }) => ({
  list: order.all
    .filter(row => row.STATUS === 5 && (Number(row.BILL_SOURCE) === 1) === (Number(type) === 1))
    .filter((_, at) => at % 2 === Number(ORDER_TRIAGE))
    .slice(0, 20)
    .map(row => order.show(row, nobody))
    .map(({ callRecords: [first = {}], GOODS_WEIGHT, CUSTOMER_NAME, SUPPLIER_NAME, DATA_SYSTEMDATE }) => ({
      PARTSNAME_NAME: first.PARTSNAME_NAME,
      PARTSNAME_WEIGHTUNIT: first.PARTSNAME_WEIGHTUNIT,
      GOODS_WEIGHT,
      CUSTOMER_NAME,
      SUPPLIER_NAME,
      DATA_TIMESTAMP: DATA_SYSTEMDATE,
    })),
})

/**
 * Company fields are renamed for the portal before paging, so `paged` sees the renamed rows.
 */
const members: Operation = ask => {
  const rows = company.all.map(firm => ({
    LOGO_URL: firm.PR_COMPANY_LOGO_URL,
    COMPANY_NAME: firm.COMPANY_NAME,
    BUSINESS: firm.COMPANY_REMARK,
    CONTACT: firm.COMPANY_MOBILE,
    ADDRESS: firm.COMPANY_ADDR,
  }))
  const { result, pageNumber } = paged(ask, rows)
  return { list: result, pageNumber }
}

/**
 * Returns a complete response with its own content type, because these pages are opened as HTML
 * and not read as data.
 */
const html = (text: string) =>
  new Response(`<!doctype html><meta charset="utf-8"><h1>${text}</h1>`, { headers: { 'content-type': 'text/html' } })

/**
 * Without a user id `isLogin` answers an empty object instead of refusing. Otherwise the role is 1
 * for the borrower's company and 2 for others.
 */
export const home: Area = {
  ...open({
    'comp/market/portal/trade/sell/listdata.htm': () => listed(1, 0),
    'comp/market/portal/trade/procurement/listdata.htm': () => listed(2, 0),
    'comp/market/portal/warehouse/sell/listdata.htm': () => listed(1, 1),
    'comp/protal/bidding/auction/list.htm': sales,
    'com.quorin.ec.market.portal.recommend.goods': () => ({ list: recommended() }),
    'com.quorin.ec.market.portal.deal.info': deals,
    'com.quorin.ec.market.portal.cooperate': members,

    'com.quorin.ec.market.portal.channel.contents.list': () => ({ list: [{ TITLE: '资讯公告', childrenList: channels }] }),
    'com.quorin.ec.market.portal.channel.contents': list('data.page', article),
    'com.quorin.ec.market.portal.channel.contents.detail': detail('data.data', article),
    'com.quorin.ec.market.portal.channel.contents.readCount': (ask, me) => void article.one(ask, me).READ_COUNT++,

    'com.quorin.ec.market.portal.price.pntreeName': () => ({ list: priced.map(({ CODE, VALUE }) => ({ CODE, VALUE })) }),
    'com.quorin.ec.market.portal.price.trend.range': () => ({ data: [7, 90, 180, 30].map(days => ({ name: `近${days}天`, code: days })) }),
    'com.quorin.ec.market.portal.price.trend': priceTrend,

    'kefu.html': () => html('在线客服'),
    'volunteers.html': () => html('志愿服务'),

    'com.quorin.scf.client.service.home.isLogin': (_, me) =>
      me.id ? { role: me.company === 'borrower' ? 1 : 2, user: { LOGIN_ID: me.id, MEMBER_CODE: me.company } } : {},
  }),
}
