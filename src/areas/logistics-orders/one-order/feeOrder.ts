/** An order on a premium route: where its route comes from, what it checks and what it sends. */
import { hasFigure } from '@/checks'
import { exact } from '@/format'
import { fieldCheck, inEach, type Check, type Row } from '@/ui'

function parsed(data: unknown): Row {
  if (typeof data !== 'string') return Object(data)
  try {
    return Object(JSON.parse(data.replaceAll('%25', '%')))
  } catch {
    return {}
  }
}

/** The route may come from a URL and is untrusted: only these three strings are read from it. */
export function routeIn(data: unknown) {
  const route = parsed(data)
  const textOf = (key: string) => (typeof route[key] === 'string' || typeof route[key] === 'number' ? String(route[key]) : '')
  return {
    deliveryAddress: textOf('DD_TYPE_STARTAREASTR'),
    consigneeAddress: textOf('DD_TYPE_DESTINATIONSTR'),
    orgCode: textOf('ORG_CODE'),
  }
}

/** Goods that are there already keep their row and their quantity. */
export function newGoods(held: Row[], chosen: Row[]): Row[] {
  const isFirst = (goods: Row) => [...held, ...chosen].find(other => other.PARTSNAME_CODE === goods.PARTSNAME_CODE) === goods
  return (held.length ? chosen.filter(isFirst) : chosen).map(goods => ({ ...goods, quantity: '' }))
}

const quantityChecks = [
  fieldCheck('quantity', typed => !hasFigure(typed), '数量不能为空'),
  fieldCheck('quantity', typed => exact(typed).eq(0), '数量不能为0'),
]

export const checks: Check[] = [
  ['isHavePortService', '请选择是否需要港口服务'],
  ['goodsList', '请选择物资明细'],
  inEach('goodsList', quantityChecks),
]

export const orderRecord = (order: Row): Row => ({
  ...order,
  goodsList: order.goodsList.map((goods: Row) => ({
    ...goods,
    goodsCode: goods.PARTSNAME_CODE,
    goodsName: goods.PARTSNAME_NAME,
    goodsUnitName: goods.PARTSNAME_WEIGHTUNIT,
  })),
})
