/**
 * A contract's terms come as texts with placeholders for what was traded, "#{GOODS_WEIGHT}", and with two small functions: a product,
 * "${#{GOODS_WEIGHT}*#{GOODS_PRICE}}", and a day, "${qUtil.formatDate('#{SALE_DATE}')}".
 */
import { accMul, formatDate, formatTimeYMD } from '@/format'
import type { Row } from '@/protocol/request'
import type { Warehouse } from './api'

export type FindWarehouse = (code: string) => Promise<Warehouse | undefined>

/** Makes a text match literally within a pattern. */
const getEscapeStr = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')

/** The substrings between two markers on one line. Nested markers are dropped, and each substring is split at "=". */
export function getBetweenStr(text: string, open: string, close: string): string[] {
  if (!text || !open || !close) return []
  const found = text.match(new RegExp(getEscapeStr(open) + '.*?' + getEscapeStr(close), 'g')) ?? []
  return found.flatMap(stretch => stretch.replaceAll(open, '').replaceAll(close, '').split('='))
}

// Text typed by the other company must not be evaluated as a function: while functions are evaluated, braces in filled-in values
// are replaced with private-use surrogate halves.
const hide = (value: string) => value.replaceAll('{', '\udbfe').replaceAll('}', '\udbff')
const reveal = (text: string) => text.replaceAll('\udbfe', '{').replaceAll('\udbff', '}')

/** The text with the order's data filled in. A placeholder without a value stays, markers included. */
export async function termGetVarValue(term: unknown, order: Row | undefined, findWarehouse: FindWarehouse) {
  const text = String(term ?? '')
  const names = order ? getBetweenStr(text, '#{', '}') : []
  if (!names.length) return text

  const known = new Map<string, Promise<Warehouse | undefined>>()
  const find: FindWarehouse = async code => {
    if (!known.has(code)) known.set(code, findWarehouse(code))
    const found = await known.get(code)
    if (!found) known.delete(code)
    return found
  }
  const values = new Map<string, unknown>()
  for (const name of names) if (!values.has(name)) values.set(name, await valueOf(name, order!, find))

  const placeholders = new RegExp([...values.keys()].map(name => getEscapeStr(`#{${name}}`)).join('|'), 'g')
  const filled = text.replace(placeholders, placeholder => {
    const value = values.get(placeholder.slice(2, -1))
    return value ? hide(String(value)) : placeholder
  })
  return reveal(getFuncValue(filled))
}

const WAREHOUSE = new Map<string, keyof Warehouse>([
  ['WAREHOUSE_NAME', 'WAREHOUSE_NAME'],
  ['WAREHOUSE_ADDR', 'WAREHOUSE_ADDR'],
  ['WAREHOUSE_COMPANY', 'COMPANY_NAME'],
])

async function valueOf(name: string, order: Row, find: FindWarehouse): Promise<unknown> {
  if (name.startsWith('SUM_')) return order.detail?.[name.slice(4)]
  const [record, field] = name.startsWith('DETAIL_') ? [order.detail, name.slice(7)] : [order, name]
  const asked = WAREHOUSE.get(field)
  if (!asked) return record?.[field]
  const code = record?.WAREHOUSE_CODE
  if (!code) return
  const warehouse = await find(code)
  return warehouse ? warehouse[asked] : code
}

/** The text with its functions evaluated; one without a result is left as it is. */
function getFuncValue(text: string) {
  let worked = text
  for (const inner of getBetweenStr(text, '${', '}')) {
    const result = work(inner)
    if (result) worked = worked.replaceAll('${' + inner + '}', () => String(result))
  }
  return worked
}

function work(inner: string) {
  // The date follows "qUtil.formatDate(" and a quote mark.
  if (inner.includes('qUtil.formatDate')) return formatDate(formatTimeYMD(inner.slice(18, 37)), 2)
  const [one, other] = inner.split('*').map(Number)
  return other === undefined || isNaN(one! * other) ? undefined : accMul(one!, other)
}

interface Comparison {
  value1: string
  value2: string
  value1_style?: string
  value2_style?: string
  /** The shortest run of equal characters that counts wherever it starts. */
  eq_min?: number
  /** How far ahead a shorter run may start. */
  eq_index?: number
}

const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' }
const plain = (text: string) => text.replace(/[&<>]/g, mark => ESCAPED[mark]!)

/** Marks, character by character, where two versions of a text differ. Both come back as markup. */
export function termGetDiffText<Asked extends Comparison>(asked: Asked): Asked {
  const { value1: one, value2: other } = asked
  if (!one || !other) return asked
  const shortest = asked.eq_min || 3
  const reach = asked.eq_index || 5
  const mark = (style?: string) => (text: string) => `<span style='${style || 'background-color:#FEC8C8;'}'>${plain(text)}</span>`
  const [mark1, mark2] = [mark(asked.value1_style), mark(asked.value2_style)]
  let [i, j, out1, out2] = [0, 0, '', '']

  while (i < one.length && j < other.length) {
    const same = one[i] === other[j]
    const ahead1 = same ? none : run(one, i, other, j)
    const ahead2 = same ? none : run(other, j, one, i)
    if (ahead1.length > ahead2.length) {
      out1 += mark1(one.slice(i, ahead1.start))
      i = ahead1.start
    } else if (ahead2.length) {
      out2 += mark2(other.slice(j, ahead2.start))
      j = ahead2.start
    } else {
      out1 += same ? plain(one[i]!) : mark1(one[i]!)
      out2 += same ? plain(other[j]!) : mark2(other[j]!)
      i++
      j++
      if (i === one.length) out2 += mark2(other.slice(j))
      else if (j === other.length) out1 += mark1(one.slice(i))
    }
  }
  return { ...asked, value1: out1, value2: out2 }

  /** Looks ahead in `text` for the first run of characters that matches the other text (`here`) from position `at`. */
  function run(text: string, from: number, here: string, at: number) {
    let start = from + 1
    while (start < text.length && text[start] !== here[at]) start++
    let length = 0
    while (start + length < text.length && at + length < here.length && text[start + length] === here[at + length]) length++
    return length < shortest && start - from > reach ? none : { start, length }
  }
}
const none = { start: 0, length: 0 }
