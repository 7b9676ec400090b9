/** The register of container rentals, the fields of its form, and what the form works out. */
import dayjs from 'dayjs'
import { isNull } from '@/checks'
import { accAdd, accMul, day, listOf, number } from '@/format'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { codes, comps } from '@/protocol/lists'
import { date, inEach, pick, text, type Line, type Operation, type Row } from '@/ui'
import { rendBoxList } from '../api'
import type { Register } from '../register'
import { figureIn, withUsualLength } from '../transport'

export const rentals: Register = {
  key: 'BOX_RENT_BILLCODE',
  list: '/pages/apps/multipleOperations/rentBoxManagement/rendBoxList',
  form: '/pages/apps/multipleOperations/rentBoxManagement/rendBoxDetail',
  read: rendBoxList.queryBoxRentDetail,
  parts: ['zxBean', 'detailList'],
  checks: [inEach('detailTable', [figureIn('BOX_RENT_NUM', '租箱量')])],
  save: rendBoxList.saveBoxRent,
}

/** Only whole days count. Without a period or a start, the end stays as it is. */
export function setEndDay(rental: Row) {
  const period = Number(rental.BOX_USE_PERIOD)
  if (!(period > 0) || !rental.BOX_USE_START_DATE) return
  const end = dayjs(rental.BOX_USE_START_DATE).add(Math.floor(period), 'day')
  if (end.isValid()) rental.BOX_USE_END_DATE = day(end)
}

const isFigure = (value: unknown) => /^(\d+\.?\d*|\.\d+)$/.test(String(value).trim())
const NO_PRICE = '租箱价格获取失败！'

/** Reprices a line when a container count is typed. Only the latest response counts; until it arrives the line has no fee. */
export function pricing(rental: Row, askPrice: Operation = rendBoxList.queryBoxRentPrice) {
  const begin = latestOnly()
  /** The total was typed, or stored with the rental, and no line was counted since. */
  let isGiven = true

  async function price(line: Row) {
    const isLatest = begin(line)
    const { BOX_TYPE, BOX_CATEGORY, BOX_RENT_NUM } = line
    if (isNull(BOX_RENT_NUM)) return
    line.ESTIMATED_FEE = undefined
    isGiven = false
    if (!isFigure(BOX_RENT_NUM)) return say(NO_PRICE)
    const { BOX_USE_PERIOD, BOX_RENT_PORT } = rental
    await askPrice({ BOX_USE_PERIOD, BOX_RENT_PORT, BOX_TYPE, BOX_CATEGORY, BOX_RENT_NUM }, ({ data }) => {
      if (!isLatest()) return
      if (!isFigure(data?.price)) return say(NO_PRICE)
      line.ESTIMATED_FEE = accMul(BOX_RENT_NUM, data.price)
      // A total that was typed in the meantime stays.
      if (!isGiven) rental.BOX_USE_FEE = accAdd(...listOf(rental.detailTable).map(each => each.ESTIMATED_FEE))
    })
  }

  /** The sum of the lines lacks a line that has a count but no fee. */
  function unpricedLine() {
    const line = !isGiven && listOf(rental.detailTable).find(each => !isNull(each.BOX_RENT_NUM) && isNull(each.ESTIMATED_FEE))
    return line ? { message: '未获取到价格，请重新填写租箱量，或填写用箱费', row: line, key: 'BOX_RENT_NUM' } : undefined
  }

  return { price, takeTotal: () => (isGiven = !isNull(rental.BOX_USE_FEE)), unpricedLine }
}
export type Pricing = ReturnType<typeof pricing>

export const basicFields = ({ takeTotal }: Pricing) =>
  withUsualLength([
    { label: '租箱单号', value: 'BOX_RENT_BILLCODE' },
    { label: '租箱单位', value: 'CUSTOMER_NAME' },
    pick('供箱单位', ['COMPANY_NAME', 'COMPANY_CODE'], comps.queryCompany, { must: true }),
    { label: '制单人', value: 'OPERATOR_NAME' },
    text('关联订单号', 'CORRELATION_BILLCODE'),
    text('用箱单号', 'BOX_USE_BILLCODE'),
    { label: '登记日期', value: 'DATA_SYSTEMDATE' },
    text('用箱周期(天)', 'BOX_USE_PERIOD', { must: true, keys: 'numeric', hint: '请输入用箱周期', then: setEndDay }),
    date('用箱开始日期', 'BOX_USE_START_DATE', { must: true, then: setEndDay }),
    { label: '用箱结束日期', value: 'BOX_USE_END_DATE' },
    text('用箱费', 'BOX_USE_FEE', { must: true, keys: 'decimal', then: takeTotal }),
    date('提箱日期', 'SUITCASE_DATE', { must: true }),
    date('预计装货日期', 'FREIGHT_DATE', { must: true }),
    pick('租箱港口', ['BOX_RENT_PORT_NAME', 'BOX_RENT_PORT'], comps.dispatchPort, { must: true }),
    pick('还箱港口', ['BOX_RETURN_PORT_NAME', 'BOX_RETURN_PORT'], comps.dispatchPort, { must: true }),
    text('租箱联系人', 'CONTACT_PERSON'),
    text('租箱人电话', 'CONTACT_INFORMATION', { keys: 'tel' }),
    text('特殊要求', 'SPECIAL_REMARK'),
    text('备注', 'BOX_RENT_REMARK'),
  ])

export const boxFields = ({ price }: Pricing): Line[] =>
  withUsualLength([
    pick('箱型', ['BOX_TYPE_NAME', 'BOX_TYPE'], codes.queryContainerTypeNew),
    pick('箱类', ['BOX_CATEGORY_NAME', 'BOX_CATEGORY'], codes.queryContainerClassNew),
    pick('箱属', ['BOX_SOURCE_NAME', 'BOX_SOURCE'], codes.queryCargoSourceNew),
    text('租箱量', 'BOX_RENT_NUM', { keys: 'numeric', then: price }),
    { label: '预估费用', value: 'ESTIMATED_FEE', as: fee => '￥' + (fee ? number(fee) : 0) },
  ])
