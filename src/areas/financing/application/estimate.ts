/** Keeps the form's estimates up to date. They are written into the cost rows, and saved with them. */
import { onBeforeUnmount } from 'vue'
import { isNull } from '@/checks'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { needed } from '@/protocol/needed'
import type { Row } from '@/ui'
import { financeApply } from '../api'
import { basisOf, estimateOf, isInterest, isValued, valueOf } from './amounts'

/** Debounce delay: the period is typed digit by digit, and each estimate may send a request. */
const PAUSE = 250

export function useEstimate(form: Row, lists: { goodsList: Row[]; costList: Row[] }) {
  const begin = latestOnly()
  let waiting: ReturnType<typeof setTimeout> | undefined
  let interest: (() => Promise<boolean>)[] = []

  function run() {
    const isLatest = begin()
    const { goodsList, costList } = lists
    cancel()
    interest = []
    for (const cost of costList) cost.COST_AMOUNT = ''
    if (!costList.length || !goodsList.length) return

    for (const line of goodsList.filter(isValued)) line.GOODS_AMOUNT = valueOf(line)
    const basis = basisOf(goodsList, form)
    for (const cost of costList) if (!isInterest(cost)) cost.COST_AMOUNT = estimateOf(cost, basis)

    const asked = { FINANCE_GOODS_CODE: costList[0]!.FINANCE_GOODS_CODE, FINANCE_AMOUNT: basis.amount, USAGE_CYCLE: basis.days }
    const askInterest = (cost: Row) =>
      needed(financeApply.interestCalc, asked, ({ data }) => {
        if (!isLatest()) return
        const amount = data?.data?.interestAmount
        if (isNull(amount)) say('服务费计算失败')
        else cost.COST_AMOUNT = amount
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
    /** Resolves when the cost rows hold the estimates for the form's current values, or with false if an answer is missing. */
    async settled() {
      if (waiting) run()
      return (await Promise.all(interest.map(arrived => arrived()))).every(Boolean)
    },
  }
}
