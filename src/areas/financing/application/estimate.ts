/** Keeps the form's estimates up to date. They are written into the cost rows, and saved with them. */
import { onBeforeUnmount } from 'vue'
import { isNull } from '@/checks'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { needed } from '@/protocol/needed'
import type { Answer, Operation } from '@/protocol/request'
import type { Row } from '@/ui'
import { financeApply } from '../api'
import { basisOf, estimateOf, isInterest, isValued, valueOf } from './amounts'

/** Debounce delay: the period is typed digit by digit, and each estimate may send a request. */
const PAUSE = 250

export function useEstimate(form: Row, lists: { goodsList: Row[]; costList: Row[] }) {
  const begin = latestOnly()
  let waiting: ReturnType<typeof setTimeout> | undefined
  /** The rows whose interest was asked for, and how to wait for the answers. */
  let charged: Row[] = []
  let interest: (() => Promise<boolean>)[] = []

  function run() {
    const isLatest = begin()
    const { goodsList, costList } = lists
    cancel()
    charged = []
    interest = []
    for (const cost of costList) cost.COST_AMOUNT = ''
    if (!costList.length || !goodsList.length) return

    for (const line of goodsList.filter(isValued)) line.GOODS_AMOUNT = valueOf(line)
    const basis = basisOf(goodsList, form)
    for (const cost of costList) if (!isInterest(cost)) cost.COST_AMOUNT = estimateOf(cost, basis)

    const asked = { FINANCE_GOODS_CODE: costList[0]!.FINANCE_GOODS_CODE, FINANCE_AMOUNT: basis.amount, USAGE_CYCLE: basis.days }
    /** An answer without an amount counts as a refusal, so that a save asks again. */
    const askAmount: Operation = (record, take, refused) => {
      const hear = (answer: Answer) => {
        if (!isNull(answer.data?.data?.interestAmount)) return take?.(answer)
        if (refused) return refused(answer)
        if (isLatest()) say('服务费计算失败')
      }
      return financeApply.interestCalc(record, hear, refused)
    }
    const askInterest = (cost: Row) =>
      needed(askAmount, asked, ({ data }) => {
        if (isLatest()) cost.COST_AMOUNT = data.data.interestAmount
      })
    charged = costList.filter(isInterest)
    interest = charged.map(askInterest)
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
    /** Resolves when the cost rows hold the estimates for the form's current values, or with false if the interest isn't known. */
    async settled() {
      if (waiting) run()
      if (!(await Promise.all(interest.map(arrived => arrived()))).every(Boolean)) return false
      const isKnown = !charged.some(cost => isNull(cost.COST_AMOUNT))
      if (!isKnown) say('服务费计算失败，请稍后再试')
      return isKnown
    },
  }
}
