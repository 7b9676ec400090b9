/** A carrier's quote on a price comparison: a route of up to seven legs. */
import { dashForZero, linesFrom, type Row } from '@/ui'

const LEGS = { FIRST: '第一程', SECOND: '第二程', THIRD: '第三程', FOURTH: '第四程', FIFTH: '第五程', SIXTH: '第六程', SEVENTH: '第七程' }

const legs = Object.entries(LEGS).map(([leg, word]) => ({
  mode: `${leg}_TRANSPORT_MODE`,
  lines: linesFrom({
    [`${word}运输方式`]: `${leg}_TRANSPORT_MODE`,
    [`${word}起止`]: `${leg}_ROUTE`,
    [`${word}预估时长`]: `${leg}_ESTIMATED_DURATION`,
  }),
}))

const amount = { '预估总金额(元)': 'ESTIMATED_AMOUNT' }

/** On the portal, with the legs that have a mode. */
export const portalQuoteLines = dashForZero([
  ...linesFrom({ ...amount, '预估总时长(h)': 'ESTIMATED_TOTAL_DURATION' }, { big: true }),
  ...linesFrom({ 提交时间: 'SUBMIT_DATE', 联运程数: 'MULTI_TRANSPORT_COUNT' }),
  ...legs.flatMap(({ mode, lines }) => lines.map(line => ({ ...line, when: (quote: Row) => quote[mode] }))),
])

/** In the register, with all seven legs. Its label of the second leg's mode has no 程. */
export const registerQuoteLines = dashForZero([
  ...linesFrom(amount, { big: true }),
  ...linesFrom({ 提交时间: 'SUBMIT_DATE', 预估总时长: 'ESTIMATED_TOTAL_DURATION', 联运程数: 'MULTI_TRANSPORT_COUNT' }),
  ...legs.flatMap(({ lines }) => lines).map(line => (line.value === 'SECOND_TRANSPORT_MODE' ? { ...line, label: '第二运输方式' } : line)),
])
