/** Lines that the application, its audits and the project all show. */
import { h } from 'vue'
import { is, isNull } from '@/checks'
import { exact, followed, money, number, yuanIfGiven } from '@/format'
import { openFile } from '@/phone/files'
import { openReceiptFile } from '@/shared/finance'
import { RichText, type Line, type Of, type Row, type Value } from '@/ui'
import DisposalRules from './DisposalRules.vue'

type Options = Partial<Line>

/** Without a value these show their unit alone. */
export const amount = (label: string, value: Value, options?: Options): Line => ({
  label,
  value,
  as: yuanIfGiven,
  empty: '元',
  ...options,
})
export const ratio = (label: string, value: Value, options?: Options): Line => ({
  label,
  value,
  as: followed('%', money),
  empty: '%',
  ...options,
})
export const days = (label: string, value: Value, options?: Options): Line => ({
  label,
  value,
  as: followed('天'),
  empty: '天',
  ...options,
})

/** An amount where a missing one counts as 0. */
export const amountOrZero = (label: string, value: Value, options?: Options) => amount(label, value, { empty: '0.00元', ...options })

/** An amount that is shown without its unit when it is 0. */
export const bareWhenZero = (label: string, value: Value, { unit = '元', ...options }: Options & { unit?: string } = {}): Line => ({
  label,
  value,
  as: held => money(held) + (isZero(held) ? '' : unit),
  ...options,
})

/** Shown only where the record has a value for it. */
export const optional = (label: string, value: string): Line => ({ label, value, when: row => row[value] })

/** "查看", whether there is something to see or not. */
export const link = (label: string, tap: Of): Line => ({ label, value: () => '查看', tap })
/** The same for a file that may be missing: then a tap does nothing. */
export const linkIfThere = (label: string, path: string) => link(label, row => row[path] && openFile(row[path]))

/** A link to a bill's signed receipt, shown if the field `key` has a value. */
export const receiptLine = (key: string): Line => ({
  label: '电子仓单',
  value: key,
  as: held => (held ? '查看' : ''),
  tap: ({ STOCK_RECEIPT_CODE: CODE, PROJECT_CODE }) => openReceiptFile({ CODE, PROJECT_CODE }),
})

/** What happens to the goods when their price falls or the loan is overdue. */
export const disposalLine = (label: string, { numbered = true, empty = '' } = {}): Line => ({
  label,
  value: 'DISPOSE_INFO_JSON',
  as: text => h(DisposalRules, { text, numbered }),
  empty,
})

/** What is charged, to whom and how, without the amount. */
export const costRules: Line[] = [
  { label: '费用名称', value: 'COST_NAME' },
  { label: '收款方', value: 'PAYEE_ROLE_NAME' },
  { label: '收取规则', value: 'COST_DETAIL', as: html => h(RichText, { html }), empty: '' },
]
export const costLines: Line[] = [...costRules, amount('预估费用', 'COST_AMOUNT')]

const [BY_RATE, FIXED] = [20, 40]

/** The regulator's fee is for the eyes of the one who pays it and the one who takes it. */
export function supervisionFeeLines(concerns: Of, daysOfYear: () => unknown): Line[] {
  const charged = (way: number) => (row: Row) => concerns(row) && is(row.SUPERVISE_COST_WAY, way)
  return [
    { label: '监管服务费', value: 'SUPERVISE_COST_WAY_STR', when: concerns },
    ratio('服务费比例(年化)', 'SUPERVISE_COST_VALUE', { when: charged(BY_RATE) }),
    amount('固定金额', 'SUPERVISE_COST_VALUE2', { when: charged(FIXED) }),
    { label: '监管服务费计算公式', value: () => `（收取比例/${daysOfYear() ?? ''}）*融资金额*实际用款周期`, when: charged(BY_RATE) },
  ]
}

/** Area and place, as far as they are known: "A区/A-01". */
export const storagePlace =
  (area = 'WAREAREA_NAME', spot = 'WAREPLACE_NAME') =>
  (row: Row) =>
    [row[area], row[spot]].filter(Boolean).join('/')

export const isZero = (value: unknown) => exact(value).eq(0)

/** "5件/12.500吨". A count of 0 is left out; so is a weight of 0, except with `inStock`, where 0 is meaningful. */
export function countAndWeight(row: Row, countKey = 'GOODS_COUNT', weightKey = 'GOODS_WEIGHT', inStock = false) {
  const [count, weight] = [row[countKey], row[weightKey]]
  return [
    isZero(count) ? '' : count + (row.PARTSNAME_NUMUNIT ?? ''),
    isZero(count) || isZero(weight) ? '' : '/',
    (inStock ? isNull(weight) : isZero(weight)) ? '' : number(weight, 3),
    row.PARTSNAME_WEIGHTUNIT ?? '',
  ].join('')
}

/** The search box of the lists that name the project before its number. */
export const byProjectName: [key: string, hint: string] = ['KEYWORD', '项目名称/项目编号']

export const PROJECT_TYPES = [
  { name: '仓单质押', code: 'STOCK_PLEDGE' },
  { name: '预付款融资', code: 'PREPAY' },
]
