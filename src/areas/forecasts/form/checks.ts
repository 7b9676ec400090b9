/** Checks that several kinds of forecast share. */
import { trim } from '@/checks'
import { fieldCheck, inEach, problem, type Check, type Row } from '@/ui'
import { isBoxed } from './fields'

/** Required header fields, checked in this order. `words` maps each key to its name in the error message. */
export const filled = (words: Record<string, string>) => Object.entries(words).map(([key, word]): Check => [key, `${word}不能为空`])
const filledInEach = (list: string, name: string, words: Record<string, string>) =>
  inEach(
    list,
    Object.entries(words).map(([key, word]) => [key, `${name}${word}为空，请检查`]),
  )

export const ifBoxed = (key: string, message: string) => (form: Row) => (isBoxed(form) ? problem(form, [[key, message]]) : undefined)
export const hasContainers = ifBoxed('jzxList', '是否集装箱为是，集装箱明细信息不能为空！')

export const eachVehicle = filledInEach('cchList', '车船号明细', {
  TRUCK_NUMBER: '车船号',
  PR_TRUCK_TYPE: '运输工具类型',
  DRIVER_MOBILE: '车船电话',
})

/** The required fields of each goods, container and vehicle row. `vehicle` is the key of a goods row's vehicle. */
export const eachRow = (vehicle: string) => [
  filledInEach('detailList', '明细', { PARTSNAME_NAME: '品名', GOODS_WEIGHT: '重量', GOODS_METERING: '计量方式', [vehicle]: '车船号' }),
  filledInEach('jzxList', '集装箱明细', {
    CONTAINER_NUMBER: '箱号',
    CONTAINER_IS_NULL: '空/重箱',
    CONTAINER_WEIGHT: '箱重',
    COMPANY_CODE: '箱主名称',
  }),
  eachVehicle,
]

const ifTyped = (key: string, fits: (amount: number) => boolean, message: string) =>
  fieldCheck(key, amount => typeof amount === 'string' && amount !== '' && !fits(Number(amount)), message)

/**
 * A typed quantity or weight must be a valid number. The quantity may be 0 or empty: bulk goods have a weight but no pieces.
 * Some kinds take stock that came without a weight, but none that was emptied: the bill would then be for nothing.
 */
export const typedAmounts = inEach('detailList', [
  ifTyped('GOODS_NUM', pieces => pieces >= 0, '明细数量须为不小于0的数字，请检查'),
  fieldCheck('GOODS_WEIGHT', weight => typeof weight === 'string' && !trim(weight), '明细重量为空，请检查'),
  ifTyped('GOODS_WEIGHT', weight => weight > 0, '明细重量须为大于0的数字，请检查'),
])
