/** How the screens of a split show the receipt and its goods. */
import { formatNumber, unit } from '@/format'
import { blankWhenEmpty, type Line } from '@/ui'
import {
  applicantLine,
  codeLine,
  insuranceLines,
  lossLine,
  nameLine,
  paperLines,
  remarkLine,
  validityLine,
  valueLine,
  warehouseLine,
  yuanLine,
} from '../lines'
import { decimalsOf } from './parts'

/**
 * The spread makes the total value big on these screens alone and leaves the shared line as it is.
 */
export const receiptLines = blankWhenEmpty<Line>([
  codeLine,
  { label: '仓单状态', value: 'STATUS_NAME' },
  nameLine,
  applicantLine,
  warehouseLine,
  { ...valueLine(), big: true },
  validityLine('仓单时间'),
  { label: '存货经办人', value: 'STOCK_HANDLER' },
  { label: '联系方式', value: 'STOCK_HANDLER_CONTACT' },
  lossLine(),
  ...paperLines(),
  remarkLine,
])
export const insurance = blankWhenEmpty(insuranceLines())

export const priceLine = yuanLine('单价', 'GOODS_PRICE')
/**
 * The count is written as it comes. The weight gets as many decimals as its own value needs: three
 * for 30.5, six for 30.5004, so that the small remainder of a finely weighed part isn't rounded
 * away on the screen.
 */
export const shareLines = blankWhenEmpty<Line>([
  { label: '数量', value: 'GOODS_COUNT', as: unit('PARTSNAME_NUMUNIT', String) },
  { label: '重量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', weight => formatNumber(weight, decimalsOf(weight))) },
  priceLine,
  yuanLine('总价', 'GOODS_AMOUNT'),
])
