/** What the listing forms ask, and what must be filled before a listing is saved. */
import { is, isNull, setPointNumberSix, setPointNumberThree, trim } from '@/checks'
import { DAY, day } from '@/format'
import { codes, comps, type Choices } from '@/protocol/lists'
import { date, fieldCheck, fitting, levels, pick, radio, region, text, textarea, type Check, type Field, type Of, type Row } from '@/ui'
import type { Kind } from './kinds'
import { ACCEPTANCE, CASH } from './record'

const must = true

/** Goods of one name differ by their material. */
export const goodsNames: Choices = async (typed, page) => {
  // The result may be empty, so the return below passes such a value on instead of reading its
  // `result`.
  const found = await comps.parseName(typed, page)
  // PARTSNAME_NAME '动力煤' with GOODS_MATERIAL 'A' is shown as '动力煤(A)', and without a material as
  // '动力煤'.
  const named = ({ PARTSNAME_NAME = '', GOODS_MATERIAL }: Row) => (GOODS_MATERIAL ? `${PARTSNAME_NAME}(${GOODS_MATERIAL})` : PARTSNAME_NAME)
  // Only `name` is set. The row's other fields stay, so a chosen row still carries its codes and
  // its plain PARTSNAME_NAME.
  return found && { ...found, result: found.result.map(row => ({ ...row, name: named(row) })) }
}

/**
 * The key is a parameter because goods keep their price in GOODS_INPRICE and receipts in
 * HANG_AMOUT.
 */
export const price = (key: string, label: string, hint = '请输入商品价格') =>
  text(label, key, { must, max: 10, keys: 'decimal', unit: '元', hint, clean: setPointNumberThree })

export function amounts(kind: Kind): Field[] {
  // `as const` keeps 'decimal' a literal type, which a plain object would widen to string. A
  // request may have 20 characters in its quantities, the other kinds 10.
  const quantity = { must, max: kind === 'request' ? 20 : 10, keys: 'decimal', clean: setPointNumberSix } as const
  return [
    text('挂牌量', 'HANG_WEIGHT', quantity),
    text('起供量', 'SATRT_ORDER_WEIGHT', quantity),
    pick('计量单位', 'GOODS_METERING_UNIT', codes.parseUnit, { must }),
    price('GOODS_INPRICE', '商品价格'),
  ]
}
export const description = textarea('商品描述', 'GOODS_DESCRIPTION', { max: 2000, clean: trim })

/** A region and the address in it, kept under the server's names. */
const placeOf = (label: string, key: string, which: 'COMPLETE' | 'DELIVERY'): Field[] => [
  region(label, key, { must, then: levels(...['PROVINCE', 'CITY', 'JURISDICTION', 'STREET'].map(level => `${which}_${level}`)) }),
  textarea('详细地址', `${which}_ADDRESS`, { must, max: 50 }),
]
/**
 * Requests and spot goods share this one array, so a change to it shows in both forms.
 */
const handedOver = placeOf('交割地', 'completeRegion', 'COMPLETE')
/**
 * A receipt's form asks for no place, and `checks` accordingly demands none for it.
 */
const places: Record<Kind, Field[]> = {
  request: handedOver,
  spot: [...handedOver, ...placeOf('存货地', 'deliveryRegion', 'DELIVERY')],
  receipt: [],
}

/**
 * Builds a condition on the chosen validity: `lasts(1)` holds when a number of days is asked for,
 * `lasts(2)` when an end date is. The same conditions decide in `terms` whether a field is shown
 * and in `agreed` whether it is required. They must stay paired, or a hidden field could block
 * saving.
 */
const lasts =
  (rule: number): Of<boolean> =>
  listing =>
    is(listing.VALID_DATE_WAY, rule)

/** The fields for a listing's terms; `payWays` loads the payment methods. */
export const terms = (kind: Kind, payWays: Choices): Field[] => [
  radio('收支方式', 'INCOME_PAY_WAY_NAME', [{ name: CASH }, { name: ACCEPTANCE }], { must }),
  pick('有效期', ['VALID_DATE_WAY_NAME', 'VALID_DATE_WAY'], codes.VALID_DATE_WAY, { must }),
  text('有效期限', 'VALID_DATE_DAY', { must, max: 10, keys: 'numeric', unit: '天', clean: trim, when: lasts(1) }),
  date('截止日期', 'VALID_DATE_END', { must, days: () => ({ from: day(Date.now() + DAY) }), when: lasts(2) }),
  radio('付款方式', ['PAYMENT_WAY_NAME', 'PAYMENT_WAY'], payWays, { must }),
  ...places[kind],
  textarea('备注', 'REMARK', { max: 50 }),
]

/**
 * An empty value fails only while `when` holds for the listing, so a number of days is not missed
 * when an end date was chosen.
 */
const needed = (when: Of<boolean>, key: string, message: string) => fieldCheck(key, (value, row) => when(row) && isNull(value), message)
/** A decimal point alone is not a number. */
const number = (key: string, message: string) => fitting(key, /\d/, message)

/**
 * These checks apply to all three kinds.
 */
const agreed: Check[] = [
  ['VALID_DATE_WAY', '请选择有效期'],
  needed(lasts(1), 'VALID_DATE_DAY', '请输入有效期限'),
  needed(lasts(2), 'VALID_DATE_END', '请选择截止日期'),
  ['PAYMENT_WAY_NAME', '请选择付款方式'],
]
/**
 * The order follows the form from top to bottom, so the first message points to the topmost gap.
 * That is why `agreed` stands before the place.
 */
const goods: Check[] = [
  ['goodsName', '请选择品名'],
  number('HANG_WEIGHT', '请输入挂牌量'),
  number('SATRT_ORDER_WEIGHT', '请输入起供量'),
  ['GOODS_METERING_UNIT', '请选择计量单位'],
  number('GOODS_INPRICE', '请输入商品价格'),
  ...agreed,
  ['completeRegion', '请选择交割地'],
]
/**
 * Spot goods have two addresses, so their messages say which one is missing; a request has only
 * one. A receipt is offered whole at one price and is not asked for quantities.
 */
export const checks: Record<Kind, Check[]> = {
  request: [...goods, ['COMPLETE_ADDRESS', '请输入详细地址']],
  spot: [
    ...goods,
    ['COMPLETE_ADDRESS', '请输入交割地详细地址'],
    ['deliveryRegion', '请选择存货地'],
    ['DELIVERY_ADDRESS', '请输入存货地详细地址'],
  ],
  receipt: [['NAME', '请选择仓单名称'], number('HANG_AMOUT', '请输入挂牌价格'), ...agreed],
}
