/** A split divides each goods line into parts; a part names its line (OLD_MID) and its new receipt (SPLIT_BATCH, from 1). */
import { is, isInteger, isNull, isNum } from '@/checks'
import { accAdd, accMul, exact, precise } from '@/format'
import { fieldCheck, problem, type Problem, type Row } from '@/ui'
import { decimalsInWords } from '../rules'

export const batchesOf = (count: unknown) => Array.from({ length: Number(count) || 0 }, (_, at) => at + 1)
export const isPartOf = (line: Row) => (part: Row) => is(part.OLD_MID, line.MID)
export const isInBatch = (batch: number) => (part: Row) => is(part.SPLIT_BATCH, batch)

/** One part for each new receipt, prefilled with the count and weight entered before. */
export const draftParts = (line: Row, count: unknown, parts: Row[]) =>
  batchesOf(count).map((SPLIT_BATCH): Row => {
    const { GOODS_COUNT = '', GOODS_WEIGHT = '' } = parts.filter(isPartOf(line)).find(isInBatch(SPLIT_BATCH)) ?? {}
    return { ...line, OLD_MID: line.MID, SPLIT_BATCH, GOODS_COUNT, GOODS_WEIGHT }
  })

/** Weights have three decimals. An application allows six, and the parts of such a line need them too, or they could never add up. */
export const decimalsOf = (weight: unknown) => (exact(weight).round(3).eq(exact(weight)) ? 3 : 6)

export const valueOf = ({ GOODS_WEIGHT, GOODS_PRICE }: Row, places: number) =>
  isNum(GOODS_WEIGHT, places) && !isNull(GOODS_PRICE) ? accMul(GOODS_WEIGHT, GOODS_PRICE, 2) : undefined

/** A part without a weight gets nothing of the line, so its count is ignored too. */
const weighed = (parts: Row[]) => parts.filter(part => !isNull(part.GOODS_WEIGHT))
const sum = (parts: Row[], key: string) => accAdd(...parts.map(part => part[key]))

const partProblem = (part: Row, at: number, places: number) =>
  problem(part, [
    fieldCheck('GOODS_WEIGHT', weight => !isNull(weight) && Number(weight) === 0, '重量不能为0'),
    fieldCheck('GOODS_COUNT', count => !isNull(count) && !isInteger(count), `第${at + 1}行数量格式错误，请填写数字`),
    fieldCheck(
      'GOODS_WEIGHT',
      weight => !isNull(weight) && !isNum(weight, places),
      `第${at + 1}行重量格式错误，请填写数字,保留${decimalsInWords(places)}`,
    ),
  ])

export function divisionProblem(line: Row, parts: Row[]): Problem | undefined {
  const addsUp = (key: string) => exact(line[key]).eq(sum(weighed(parts), key))
  return (
    parts.map((part, at) => partProblem(part, at, decimalsOf(line.GOODS_WEIGHT))).find(Boolean) ??
    problem(line, [
      [() => !addsUp('GOODS_COUNT'), '数量合计和物资数量不相等'],
      [() => isNull(line.GOODS_WEIGHT) || !addsUp('GOODS_WEIGHT'), '重量合计和物资重量不相等'],
    ])
  )
}

const CENT = 0.01

/**
 * The parts that have a weight, each valued at weight times price. The rounding difference from the line's value is shared among them,
 * at most a cent each, heaviest first. A larger difference isn't due to rounding, and is left as it is.
 */
export function valuedParts(line: Row, drafts: Row[]) {
  const parts = weighed(drafts).map((part): Row => ({ ...part, GOODS_AMOUNT: valueOf(part, decimalsOf(line.GOODS_WEIGHT)) }))
  const sharing = parts.filter(part => part.GOODS_AMOUNT).sort((one, other) => other.GOODS_WEIGHT - one.GOODS_WEIGHT)
  const left = () => precise(line.GOODS_AMOUNT, sum(parts, 'GOODS_AMOUNT'), '-')
  if (isNull(line.GOODS_AMOUNT) || Math.abs(left()) > accMul(sharing.length, CENT)) return parts
  for (const part of sharing) part.GOODS_AMOUNT = accAdd(part.GOODS_AMOUNT, Math.max(-CENT, Math.min(CENT, left())))
  return parts
}

/** Every line must be divided, and every new receipt must get something. */
export function splitProblem({ goodsList, splitList, SPLIT_NUM }: Row) {
  if (!splitList.length) return '请添加拆分明细'
  const whole = goodsList.findIndex((line: Row) => !splitList.some(isPartOf(line)))
  if (whole >= 0) return `请添加第${whole + 1}行物资的拆分明细`
  const bare = batchesOf(SPLIT_NUM).find(batch => !splitList.some(isInBatch(batch)))
  if (bare) return `拆分明细-拆单${bare}没有物资`
}
