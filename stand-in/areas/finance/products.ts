/** What the finance home shows to everybody, and what a product costs. */
import { cents } from '../../figures'
import { goods } from '../../goods'
import { urlOf } from '../../host'
import { open, paged, type Area } from '../../operations'
import { kind, refuse, take, type Row } from '../../records'
import { day } from '../../seeds'
import { interestOn, product, productOf, project } from './financing'
import { receipt } from './receipts'

const IN_APP = 1
const told = (row: Row): Row => ({ ...row, URL: row.TYPE === 2 ? urlOf('client/bank/product.html') : '' })

/**
 * Both ends count: day 60 falls in the first band and day 61 in the second, without gap or
 * overlap.
 */
const bands = [
  { minDay: 1, maxDay: 60, cost: 0.8 },
  { minDay: 61, maxDay: 120, cost: 1 },
]

/** Name, payee, the rule in words, how it is reckoned (10 by days, 20 by amount, 30 by weight, 40 fixed), its type, and the rule. */
type Cost = [name: string, payee: string, words: string, way: number, type: number, rule: Row]

/**
 * Lists four costs for a product. The first three are common to all, and the fourth is a guarantee
 * fee or a platform fee, depending on IS_GUARANTEE.
 */
function costsOf(chosen: Row) {
  const costs: Cost[] = [
    ['融资利息', '资金方', `年利率<b>${chosen.YEAR_RATE}%</b>，按日计息`, 10, 10, { cost: chosen.YEAR_RATE }],
    ['监管费', '监管方', '融资金额的0.6%', 20, 20, { cost: 0.6 }],
    ['仓储费', '仓储方', '每吨2元', 30, 30, { cost: 200 }],
    chosen.IS_GUARANTEE
      ? ['担保费', '担保方', '60天内年化0.8%，60天以上年化1%；不足30天按30天计', 10, 40, { lessDay: 30, minDay: 30, detail: bands }]
      : ['平台服务费', '平台方', '每笔500元', 40, 50, { cost: 500 }],
  ]
  // MID joins the product's MID and the position, so MID 3 gives 30 to 33; reordering the costs
  // changes their MIDs.
  return costs.map(([COST_NAME, PAYEE_ROLE_NAME, words, COST_WAY, COST_TYPE, rule], at) => ({
    MID: `${chosen.MID}${at}`,
    FINANCE_GOODS_CODE: chosen.FINANCE_GOODS_CODE,
    COST_NAME,
    PAYEE_ROLE_NAME,
    COST_DETAIL: `<p>${words}</p>`,
    COST_WAY,
    COST_TYPE,
    COST_JSON: JSON.stringify(rule),
  }))
}

function marketPrices({ days }: Row) {
  // Anything but 15 falls back to 7 days. The list runs from 6 down to 0 days ago, so the oldest
  // day comes first.
  const ago = Array.from({ length: Number(days) === 15 ? 15 : 7 }, (_, at) => at).reverse()
  const shown = [goods[0]!, goods[3]!, goods[5]!]
  // A sine wave keeps each price within 2.5% of its base, so 4,000 stays between 3,900 and 4,100.
  // Nothing is random: repeated requests get the same figures. `dates` maps the same list, so
  // positions match.
  const prices = (price: number) => ago.map(back => ({ PRICE: cents(price * (1 + Math.sin(back * 0.7 + price) * 0.025)) }))
  return {
    dates: ago.map(back => day(-back)),
    names: shown.map(good => good.PARTSNAME_NAME),
    data: Object.fromEntries(shown.map(good => [good.PARTSNAME_NAME, prices(good.price)])),
  }
}

const intention = kind('融资意向', 'INTENT_CODE', '', { seeds: 0 })

export const products: Area = {
  ...open({
    'com.quorin.scf.client.mobile.finance.goods.list': (ask, me) => ({
      page: paged(
        ask,
        product.all.map(row => told(product.show(row, me))),
      ),
    }),
    'com.quorin.scf.client.mobile.finance.goods.detail': ({ MID }, me) => ({ detail: told(product.show(product.read({ MID }, me), me)) }),
    'com.quorin.scf.client.home.cd.list'(ask, me) {
      const published = receipt.all.filter(({ STATUS }) => [100, 200, 300].includes(STATUS))
      // Only these six fields are handed out, as the list is shown to everybody.
      const rows = published.map(row => take('CODE OWNER_NAME WAREHOUSE_NAME GOODS_WEIGHT STATUS STATUS_NAME', receipt.show(row, me)))
      return { page: paged(ask, rows) }
    },
    'com.quorin.scf.client.policy.project.list'(ask, me) {
      // Looks at the loan and not at STATUS, so projects already settled stay in the list, while
      // those without a loan are left out.
      const cases = project.all.filter(row => row.LOANED_AMOUNT).map(row => project.show(row, me))
      // Amounts go out in units of ten thousand: 1,250,000 becomes 125.
      const inTenThousands = (row: Row) => ({
        ...take('PROJECT_NAME FINANCE_COMPANY_NAME FINANCE_GOODS_NAME', row),
        FINANCE_AMOUNT: row.FINANCE_AMOUNT / 10_000,
      })
      return { page: paged(ask, cases.map(inTenThousands)) }
    },
    'com.quorin.scf.client.portal.marketprice.history': ask => ({ data: marketPrices(ask) }),
    'com.quorin.scf.client.finance.intent.save'(ask, me) {
      // Written as a negation so that a missing or non-numeric amount, which becomes NaN, is
      // refused too; `<= 0` would let it through.
      if (!(Number(ask.EXPECTED_AMOUNT) > 0)) refuse('期望额度应大于0')
      intention.add(ask, me)
    },
  }),

  'com.quorin.scf.client.mobile.finance.goods.select'(ask, me) {
    // TYPE is checked on the stored row. These products need no `told`, which gives a URL only to
    // TYPE 2.
    const offered = product.all.filter(row => row.TYPE === IN_APP).map(row => product.show(row, me))
    return { page: paged(ask, offered) }
  },
  'com.quorin.scf.client.mobile.apply.getFinanceGoodsCost': ask => ({ data: { cost: costsOf(productOf(ask)) } }),
  'com.quorin.scf.client.common.scf.apply.interest.calc': ask => ({
    data: { interestAmount: interestOn(Number(ask.FINANCE_AMOUNT) || 0, Number(ask.USAGE_CYCLE) || 0, ask) },
  }),
}
