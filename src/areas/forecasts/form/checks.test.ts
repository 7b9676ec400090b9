/*
 * Feeds the checks of the forecast forms with headers and lists that lack something, and compares
 * the first complaint with the expected one. A case names a kind and the parts of the form that
 * differ from a filled default; undefined means that the form passes.
 */
import { expect, test } from 'vitest'
import { problem, type Row } from '@/ui'
import type { KindName } from '../kinds'
import { typedAmounts } from './checks'
import { forms } from './forms'

/**
 * A complete goods row, from which the cases blank or replace single fields.
 */
const goods = { PARTSNAME_NAME: '焦煤', GOODS_WEIGHT: 5, GOODS_METERING: '检斤', GOODS_CONTRACTSTR2: '澄江18', DATAS_CARNUM: '澄江18' }
/**
 * Containers with a return type chosen, which gets a case past the demand for that type.
 */
const boxed = { PR_CONTAINER_FLAG: '是', PR_BACK_CONTAINER_TYPESTR: '返空箱' }

/** Every key of the header that a check names is filled. */
function complaint(kind: KindName, form: Row) {
  // Checks written as arrays have their key first; those written as functions name none and are
  // skipped. The case's own fields are spread last, so '' can blank a filled key again.
  const { checks } = forms[kind]
  const header = Object.fromEntries(checks.flatMap(check => (Array.isArray(check) ? [[check[0], 'x']] : [])))
  return problem({ ...header, detailList: [goods], jzxList: [], cchList: [], ...form }, [...checks, typedAmounts])?.message
}

// Cases with two faults pin the order: a receiving form without containers and without goods must
// complain about the goods.
test.each<[KindName, Row, string | undefined]>([
  ['dispersal', { PR_CONTAINER_FLAG: '是', detailList: [{}] }, '是否集装箱为是，集装箱明细信息不能为空！'],
  ['dispersal', { detailList: [goods, { ...goods, GOODS_WEIGHT: 0 }], jzxList: [{}] }, '明细重量为空，请检查'],
  ['dispersal', { jzxList: [{}], cchList: [{}] }, '集装箱明细箱号为空，请检查'],
  ['direct', { PR_CONTAINER_FLAG: '是', detailList: [] }, '是否集装箱为是，返箱类型不能为空'],
  ['direct', { ...boxed, detailList: [] }, '是否集装箱为是，集装箱明细信息不能为空！'],
  ['receiving', { ...boxed, detailList: [] }, '请添加明细'],
  ['receiving', { DD_TYPE_SETTLEMENT: '', DD_TYPE_TRANSPORT: '' }, '结算方式不能为空'],
  ['receiving', { detailList: [{ ...goods, DATAS_CARNUM: '' }] }, '明细车船号为空，请检查'],
  ['inPort', { detailList: [{}], cchList: [{ TRUCK_NUMBER: 'a', PR_TRUCK_TYPE: 'b' }] }, '车船号明细车船电话为空，请检查'],
  // Stock may come without a weight, but nobody may take it away.
  ['transfer', { detailList: [{ GOODS_NUM: '' }] }, undefined],
  ['transfer', { detailList: [{ GOODS_WEIGHT: '' }] }, '明细重量为空，请检查'],
  ['inPort', { detailList: [{ GOODS_WEIGHT: ' ' }] }, '明细重量为空，请检查'],
  ['transfer', { detailList: [{ GOODS_NUM: '0', GOODS_WEIGHT: '0.5' }] }, undefined],
  ['transfer', { detailList: [{ GOODS_WEIGHT: '0' }] }, '明细重量须为大于0的数字，请检查'],
  ['dispersal', { detailList: [{ ...goods, GOODS_WEIGHT: '1,200' }] }, '明细重量须为大于0的数字，请检查'],
  ['inPort', { detailList: [{ GOODS_NUM: '-1' }] }, '明细数量须为不小于0的数字，请检查'],
])('%s with %j: %s', (kind, form, message) => expect(complaint(kind, form)).toBe(message))
