/** A carrier's quote on a price comparison: a way of up to seven legs. */
import type { Line, Row } from '@/ui'

const LEGS = { FIRST: '第一程', SECOND: '第二程', THIRD: '第三程', FOURTH: '第四程', FIFTH: '第五程', SIXTH: '第六程', SEVENTH: '第七程' }

/** In a quote 0 stands for "not given". */
const given = (label: string, key: string): Line => ({ label, value: key, as: value => (value ? String(value) : '') })

const legs = Object.entries(LEGS).map(([leg, word]) => ({
  mode: `${leg}_TRANSPORT_MODE`,
  lines: [
    given(`${word}运输方式`, `${leg}_TRANSPORT_MODE`),
    given(`${word}起止`, `${leg}_ROUTE`),
    given(`${word}预估时长`, `${leg}_ESTIMATED_DURATION`),
  ],
}))

const submitted = given('提交时间', 'SUBMIT_DATE')
const legCount = given('联运程数', 'MULTI_TRANSPORT_COUNT')

/** On the portal, with the legs that have a mode. */
export const portalQuoteLines: Line[] = [
  { ...given('预估总金额(元)', 'ESTIMATED_AMOUNT'), big: true },
  { ...given('预估总时长(h)', 'ESTIMATED_TOTAL_DURATION'), big: true },
  submitted,
  legCount,
  ...legs.flatMap(({ mode, lines }) => lines.map(line => ({ ...line, when: (quote: Row) => quote[mode] }))),
]

/** In the register, with all seven legs. Its label of the second leg's mode has no 程. */
export const registerQuoteLines: Line[] = [
  submitted,
  given('预估总时长', 'ESTIMATED_TOTAL_DURATION'),
  legCount,
  ...legs.flatMap(({ lines }) => lines).map(line => (line.value === 'SECOND_TRANSPORT_MODE' ? { ...line, label: '第二运输方式' } : line)),
]
