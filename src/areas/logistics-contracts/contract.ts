import { amountFormat, listOf } from '@/format'
import { query } from '@/navigation'
import { useRecord, type Line, type Operation, type Row } from '@/ui'
import { contractList } from './api'

/** Freight prices have up to eight decimals: six are shown where two don't suffice. */
export const freightYuan = (value: unknown) => amountFormat(value) + ' 元'
/** For money that the server gives: what it left out is not 0. */
export const asSent = (lines: Line[]): Line[] => lines.map(line => (line.as === freightYuan ? { ...line, empty: '-' } : line))

const noOrder: Operation = async (_record, _success, failure) => void failure?.({ message: '参数异常' })

/**
 * Loads the contract of the page's order, as `head` and `lines`. For an order without one, the server drafts a new contract.
 * The form passes `then`. It is never reloaded by itself, since a refused save must leave what was typed.
 */
export function useContract(then?: (head: Row) => unknown) {
  const { createBillcode } = query()
  return useRecord({
    ask: createBillcode ? contractList.converCreateDetail : noOrder,
    query: { CREATE_BILLCODE: createBillcode },
    blank: then && {},
    take: ({ data }) => {
      if (!data?.mod && !data?.detailList) return
      const head = data.mod || {}
      then?.(head)
      return { head, lines: listOf(data.detailList) }
    },
  })
}
