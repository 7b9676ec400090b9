/** The server prices each row of a container rental as a whole; the rental's fee is their sum. */
import { shallowReactive } from 'vue'
import { hasFigure, is } from '@/checks'
import { accAdd, blanks, listOf } from '@/format'
import { runBy } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { type Operation, type Row } from '@/ui'

export function rentalPrices(rental: Row, ask: Operation) {
  const begin = latestOnly()
  const failed = shallowReactive(new WeakSet<Row>())

  const isReady = () => rental.BOX_RENT_PORT && hasFigure(rental.BOX_USE_PERIOD)
  const sum = () => void (rental.BOX_USE_FEE = accAdd(...listOf(rental.rows).map(row => row.ESTIMATED_FEE)))

  function price(row: Row) {
    const { BOX_TYPE, BOX_CATEGORY, BOX_RENT_NUM } = row
    const asked = { BOX_TYPE, BOX_CATEGORY, BOX_RENT_NUM, BOX_RENT_PORT: rental.BOX_RENT_PORT, BOX_USE_PERIOD: rental.BOX_USE_PERIOD }
    const isLatest = begin(row)
    failed.delete(row)
    if (!isReady()) {
      say('请填写基本信息必填项')
      return void Object.assign(row, blanks('BOX_CATEGORY BOX_CATEGORY_NAME BOX_TYPE BOX_TYPE_NAME BOX_RENT_NUM'))
    }
    if (!BOX_TYPE || !BOX_CATEGORY || !hasFigure(BOX_RENT_NUM)) return

    // The previous price was for other containers, so it is also cleared when the request is refused or gets no response.
    let found: unknown
    // No mask: it would catch the tap that leaves the count. The rental is sent only when its prices have come.
    const call = runBy('page', () => ask(asked, ({ code, data }) => is(code, 0) && (found = data?.data?.price ?? null)))
    return call.finally(() => {
      if (!isLatest()) return
      // Where there is no tariff the server answers without a price, and the row goes out without a fee.
      if (found === undefined) failed.add(row)
      row.PRICE = row.ESTIMATED_FEE = hasFigure(found) ? found : null
      sum()
    })
  }

  return {
    price,
    sum,
    priceAll: () => isReady() && listOf(rental.rows).forEach(row => price(row)),
    /** Whether the row's last request was refused or lost. */
    hasFailed: (row: Row) => failed.has(row),
  }
}
