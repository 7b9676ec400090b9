/** Codes and the words that stand for them. The server sends some contracts and changes with only one of the two. */
import { toRaw } from 'vue'
import { isNull } from '@/checks'
import { completed } from '@/format'
import { choicesFrom, wordOf, type Row } from '@/ui'

export const YES_NO = choicesFrom({ 是: 1, 否: 0 })
export const SIGNED_FIRST = choicesFrom({ 我方先签: 1, 对方先签: 2 })

/** Their words are stored under the same key plus "STR". */
const FIXED = {
  IS_INTERNAL_CONTRACT: YES_NO,
  IS_OTHER_CONTRACT: YES_NO,
  IS_STANDARD: YES_NO,
  IS_BAOJIAO: YES_NO,
  SERIAL_NO: SIGNED_FIRST,
}
/** A way of transport is its own code. */
const SAME = ['TRANSPORT_METHOD', 'TRANSPORT_METHODSTR'] as const

const NAMES: Record<string, string> = {
  CLIENT_NAME: 'CLIENT_CODE',
  TRUSTEE_NAME: 'TRUSTEE_CODE',
  PAYEE_NAME: 'PAYEE_CODE',
  ORG_NAME: 'ORG_CODE',
  DEPT_NAME: 'DEPT_CODE',
  EMPLOYEE_NAME: 'EMPLOYEE_CODE',
  OPERATOR_NAME: 'OPERATOR_CODE',
  DATAS_BALCORPNAME: 'DATAS_BALCORP',
  CONTRACT_TYPE: 'CONTRACT_CLASSSTR',
  SETTLE_TYPESTR: 'SETTLE_TYPE',
  DD_TYPE_SETTLEMENTSTR: 'DD_TYPE_SETTLEMENT',
  LOADGOODS_PUNISH_TIMESTR: 'LOADGOODS_PUNISH_TIME',
  PORT1: 'PORT_NAME1',
  PORT2: 'PORT_NAME2',
  SHIP_TYPESTR: 'SHIP_TYPE',
  CARGO_WEIGHTUNITSTR: 'CARGO_WEIGHTUNIT',
  PACKAGE_METHODSTR: 'PACKAGE_METHOD',
  GOODS_UNITSTR: 'GOODS_UNIT',
  CONTAINER_TYPE_NAME: 'CONTAINER_TYPE_CODE',
  CONTAINER_CATEGORY_NAME: 'CONTAINER_CATEGORY_CODE',
  CONTAINER_OWNER_NAME: 'CONTAINER_OWNER_CODE',
  CONTAINER_PURPOSE_NAME: 'CONTAINER_PURPOSE_CODE',
}

/** The codes that stand in for missing names, by record. */
const lent = new WeakMap<Row, Row>()

/** A copy in which words and codes complete each other. What is there stays, and a name that is missing shows its code. */
export function withWords(record: Row): Row {
  const flags = Object.entries(FIXED).flatMap(([flag, choices]) => [
    [flag, choices.find(({ name }) => name === record[flag + 'STR'])?.code],
    [flag + 'STR', wordOf(choices)(record[flag], record)],
  ])
  const [way, itsWords] = SAME
  const whole = completed(record, { ...Object.fromEntries(flags), [way]: record[itsWords], [itsWords]: record[way] })
  const isLent = ([name, code]: [string, string]) => isNull(whole[name]) && !isNull(record[code])
  const codes = Object.fromEntries(
    Object.entries(NAMES)
      .filter(isLent)
      .map(([name, code]) => [name, record[code]]),
  )
  const shown = { ...whole, ...codes }
  lent.set(shown, codes)
  return shown
}

/** The record as it is saved: without the codes that only stood in for a name, or the server would store them as names. */
export function withoutLent(record: Row): Row {
  const codes = lent.get(toRaw(record)) ?? {}
  return Object.fromEntries(Object.entries(record).filter(([key, value]) => !(key in codes) || value !== codes[key]))
}
