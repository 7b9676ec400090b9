/** How a stock line is shown. Each party's screens format the quantities differently. */
import { isNull } from '@/checks'
import { decimals, unit, wareAreaPlace, weight } from '@/format'
import type { Line, Row } from '@/ui'
import { goodsMeasure } from '@/shared/finance'

type Writing = (row: Row, count: string, weight: string) => string

const pieces = unit('PARTSNAME_NUMUNIT', String)
const tons = (as: (value: unknown) => string) => unit('PARTSNAME_WEIGHTUNIT', as)

/** "12件/ 35.25吨" */
export const asOwner: Writing = (row, count, load) => [pieces(row[count], row), tons(weight)(row[load], row)].filter(Boolean).join('/ ')
/** "12件/35.250吨"; a count of 0 is left out. */
export const asFunder: Writing = (row, count, load) =>
  [Number(row[count]) && pieces(row[count], row), tons(decimals(3))(row[load], row)].filter(Boolean).join('/')
/** "35.250吨/12.00件"; whatever is 0 is left out. */
export const asRegulator: Writing = goodsMeasure

const SHARES = [
  ['实物量', 'GOODS_NUM', 'GOODS_WEIGHT'],
  ['仓单锁定量', 'GOODS_PLEDGENUM', 'GOODS_PLEDGEWEIGHT'],
  ['可用量', 'GOODS_SUPPLYNUM', 'GOODS_SUPPLYWEIGHT'],
] as const

/** Without `always`, a line is hidden when the server sends neither its count nor its weight. */
export const stockLines = (write: Writing, always = false) =>
  SHARES.map(([label, count, load]): Line => ({
    label,
    value: row => write(row, count, load),
    when: row => always || !isNull(row[count]) || !isNull(row[load]),
    empty: '',
  }))

export const placeLine = (separator: string): Line => ({
  label: '库区位',
  value: row => wareAreaPlace(row, 'GOODS_CODESTR10', 'GOODS_CODESTR1', separator),
  when: row => row.GOODS_CODESTR10 || row.GOODS_CODESTR1,
})
