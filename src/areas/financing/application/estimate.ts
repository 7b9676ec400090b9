/** Keeps the form's estimates up to date. They are written into the cost rows, and saved with them. */
import { onBeforeUnmount } from 'vue'
import { isNull } from '@/checks'
import { actFor, origin } from '@/navigation/origin'
import { mask, say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { needed } from '@/protocol/needed'
import { explainAtOnce, explained, type Answer, type Operation } from '@/protocol/request'
import type { Row } from '@/ui'
import { financeApply } from '../api'
import { basisOf, estimateOf, isInterest, isValued, valueOf, type Basis } from './amounts'

/** Debounce delay: the period is typed digit by digit, and each estimate may send a request. */
const PAUSE = 250

export function useEstimate(form: Row, lists: { goodsList: Row[]; costList: Row[] }) {
  const begin = latestOnly()
  let waiting: ReturnType<typeof setTimeout> | undefined
  /** How to wait for the interest that was asked for. */
  let interest: (() => Promise<boolean>)[] = []
  /** The last interest that is known, and what it was reckoned for. */
  let known = { of: '', amount: '' }
  const reckonedFor = ({ amount, days }: Basis) => [form.FINANCE_GOODS_CODE, amount, days].join()

  function run() {
    const isLatest = begin()
    const { goodsList, costList } = lists
    cancel()
    interest = []
    for (const cost of costList) cost.COST_AMOUNT = ''
    if (!costList.length || !goodsList.length) return

    for (const line of goodsList.filter(isValued)) line.GOODS_AMOUNT = valueOf(line)
    const basis = basisOf(goodsList, form)
    const of = reckonedFor(basis)
    for (const cost of costList) cost.COST_AMOUNT = !isInterest(cost) ? estimateOf(cost, basis) : known.of === of ? known.amount : ''

    const asked = { FINANCE_GOODS_CODE: costList[0]!.FINANCE_GOODS_CODE, FINANCE_AMOUNT: basis.amount, USAGE_CYCLE: basis.days }
    /** An answer without an amount counts as a refusal, so that a save asks again. */
    const askAmount: Operation = (record, take, refused) => {
      const hear = (answer: Answer) => {
        if (!isNull(answer.data?.data?.interestAmount)) return take?.(answer)
        if (isLatest()) say('服务费计算失败')
        return refused?.(answer)
      }
      return financeApply.interestCalc(record, hear, refusal => {
        if (isLatest()) explainAtOnce(refusal)
        return refused?.(refusal)
      })
    }
    const askInterest = (cost: Row) =>
      needed(askAmount, asked, ({ data }) => {
        if (!isLatest()) return
        known = { of, amount: data.data.interestAmount }
        cost.COST_AMOUNT = known.amount
      })
    interest = costList.filter(isInterest).map(askInterest)
  }

  function cancel() {
    clearTimeout(waiting)
    waiting = undefined
  }
  onBeforeUnmount(cancel)

  return {
    renew() {
      cancel()
      waiting = setTimeout(run, PAUSE)
    },
    /** The stored interest stays known when the fees of today replace the stored ones. */
    keepStored() {
      const stored = lists.costList.find(isInterest)
      if (stored) known = { of: reckonedFor(basisOf(lists.goodsList, form)), amount: stored.COST_AMOUNT ?? '' }
    },
    /** Resolves when the cost rows hold the estimates for the form's current values, as far as the server gives them. */
    async settled() {
      const own = origin()
      if (waiting) run()
      await Promise.all(interest.map(arrived => arrived()))
      // A failure is told before the question that follows, or it could be taken for that of the save.
      await explained().finally(mask(''))
      actFor(own)
    },
  }
}
