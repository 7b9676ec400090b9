/** Keeps the form's estimates up to date. They are written into the cost rows, and saved with them. */
import { onBeforeUnmount } from 'vue'
import { is, isNull } from '@/checks'
import { parseErrorMessage } from '@/format'
import { actFor, isLate, origin } from '@/navigation/origin'
import { mask, say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { needed } from '@/protocol/needed'
import { explained, type Answer, type Operation } from '@/protocol/request'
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
  /** The amounts that are known, each by what it was reckoned for. */
  const known = new Map<string, unknown>()
  const reckonedFor = ({ COST_NAME, PAYEE_ROLE_NAME }: Row, { amount, days }: Basis) =>
    [COST_NAME, PAYEE_ROLE_NAME, form.FINANCE_GOODS_CODE, amount, days].join()
  /** A stored row has a name, a payee and an amount, but no rule. */
  const isOnlyTold = (cost: Row) => isInterest(cost) || isNull(cost.COST_WAY)

  function run() {
    const isLatest = begin()
    const { goodsList, costList } = lists
    cancel()
    interest = []
    for (const cost of costList) cost.COST_AMOUNT = ''
    if (!costList.length || !goodsList.length) return

    for (const line of goodsList.filter(isValued)) line.GOODS_AMOUNT = valueOf(line)
    const basis = basisOf(goodsList, form)
    for (const cost of costList) cost.COST_AMOUNT = isOnlyTold(cost) ? (known.get(reckonedFor(cost, basis)) ?? '') : estimateOf(cost, basis)

    const asked = { FINANCE_GOODS_CODE: costList[0]!.FINANCE_GOODS_CODE, FINANCE_AMOUNT: basis.amount, USAGE_CYCLE: basis.days }
    /** An answer without an amount counts as a refusal, so that a save asks again. */
    const askAmount: Operation = (record, take, refused) => {
      const hear = (answer: Answer) => {
        if (!isNull(answer.data?.data?.interestAmount)) return take?.(answer)
        if (isLatest()) say('服务费计算失败')
        return refused?.(answer)
      }
      return financeApply.interestCalc(record, hear, refusal => {
        if (isLatest()) say(parseErrorMessage(refusal))
        return refused?.(refusal)
      })
    }
    const askInterest = (cost: Row) => {
      const of = reckonedFor(cost, basis)
      return needed(askAmount, asked, ({ data }) => {
        if (!isLatest()) return
        cost.COST_AMOUNT = data.data.interestAmount
        known.set(of, cost.COST_AMOUNT)
      })
    }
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
    /** The stored amounts stay known when the fees of today replace the stored ones. */
    keepStored() {
      const basis = basisOf(lists.goodsList, form)
      const told = lists.costList.filter(isOnlyTold)
      for (const cost of told) {
        const alike = told.filter(other => reckonedFor(other, basis) === reckonedFor(cost, basis))
        // Of fees that can't be told apart no amount is known, unless it is the same for all.
        const isKnown = alike.every(other => is(other.COST_AMOUNT, cost.COST_AMOUNT))
        known.set(reckonedFor(cost, basis), isKnown ? cost.COST_AMOUNT : '')
      }
    },
    /** Resolves when the cost rows hold the estimates for the form's current values, as far as the server gives them. */
    async settled() {
      const own = origin()
      if (waiting) run()
      const answered = await Promise.all(interest.map(arrived => arrived()))
      // A failure is told before the save goes on, and in words that can't be taken for the save's.
      await explained().finally(mask(''))
      actFor(own)
      if (!answered.every(Boolean) && !isLate()) say('服务费计算失败')
    },
  }
}
