/** What orders, comparisons and goods sources all say of a transport: its two ends, its goods and its boxes. */
import { hasFigure, isNull } from '@/checks'
import type { PagePath } from '@/navigation'
import { codes, comps } from '@/protocol/lists'
import { cargoFrom } from '@/shared/logistics/goods'
import { choicesFrom, chooser, fieldCheck, isField, levels, pick, radio, region, text } from '@/ui'
import type { Field, Line, Row } from '@/ui'

const ENDS = {
  DISPATCH: { word: '发运', deed: '发货', region: 'DELIVERY', person: 'CONSIGNOR', types: codes.queryDispatchType },
  RECEIPT: { word: '收货', deed: '收货', region: 'COMPLETE', person: 'CONSIGNEE', types: codes.queryReceiptType },
}
export type End = keyof typeof ENDS
export const BOTH_ENDS = Object.keys(ENDS) as End[]

export const regionKeys = (end: End) => ['PROVINCE', 'CITY', 'JURISDICTION'].map(level => `${ENDS[end].region}_${level}`)

/** The fields of one end (origin or destination). Each form passes its own key for the full address and orders the fields itself. */
export function fieldsOfEnd(end: End, address: string) {
  const { word, deed, person, types } = ENDS[end]
  return {
    type: pick(`${word}类型`, `${end}_TYPE`, types, { must: true }),
    region: region(`${word}地址`, address, { then: levels(...regionKeys(end)) }),
    street: text(`${word}详细地址`, `${end}_DETAIL_ADDRESS`, { long: true }),
    port: pick(`${word}港口`, [`${end}_PORT`, `${end}_PORT_CODE`], comps.dispatchPort),
    station: pick(`${word}站点`, [`${end}_STATION`, `${end}_STATION_CODE`], comps.receiptStation, {
      // Some rows of this list hold their code as a port's.
      then: (row, station) => (row[`${end}_STATION_CODE`] ??= station.PORT_CODE ?? ''),
    }),
    people: [text(`${deed}人`, person, { must: true }), text(`${deed}联系电话`, `${person}_PHONE`, { must: true, keys: 'tel' })],
  }
}

/** Like `fieldsOfEnd`, but shows only the fields for the end's type. Hidden fields keep their values and are still saved. */
export function fieldsByType(end: End, address: string) {
  const fields = fieldsOfEnd(end, address)
  const isOf = (type: string) => (row: Row) => row[`${end}_TYPE`] === type
  const onlyFor = (type: string, field: Field): Field => ({ ...field, must: true, when: isOf(type) })
  return {
    ...fields,
    region: onlyFor('地址', fields.region),
    street: { ...fields.street, must: isOf('地址') },
    port: onlyFor('港口', fields.port),
    station: onlyFor('站点', fields.station),
  }
}

/**
 * Sets the types of both ends by business terms such as "门到港". No terms lead from a station to a port, so the types of such a transport
 * are chosen by hand: the terms of a stored bill fill only a type that it lacks.
 */
export function typeByTerms(bill: Row, terms: unknown, { stored = false } = {}) {
  const types: Row = { 门: '地址', 港: '港口', 站: '站点' }
  const signs = String(terms ?? '').split('到')
  BOTH_ENDS.forEach((end, at) => {
    const type = types[signs[at] ?? '']
    if (type && !(stored && bill[`${end}_TYPE`])) bill[`${end}_TYPE`] = type
  })
}

/** The dictionary's word for boxes comes in a long and a short form. */
export const isBoxed = ({ BUSINESS_TYPE }: Row) => BUSINESS_TYPE === '集装箱业务' || BUSINESS_TYPE === '集装箱'

export const cargoFields = (from: PagePath, options?: { details: boolean }): Line[] => [
  chooser('货物名称', 'CARGO_NAME', cargoFrom(from, options), { must: true }),
  { label: '货物大类', value: 'CARGO_CATEGORY' },
  { label: '货物编码', value: 'CARGO_CODE' },
]

/** A quantity may be empty, but otherwise must contain a digit: a lone "." is invalid. */
export const figureIn = (key: string, label: string) =>
  fieldCheck(key, typed => !isNull(typed) && !hasFigure(typed), `请输入正确的${label}`)

export const portService = (words: string, options: Pick<Field, 'must' | 'noBlank'>) =>
  radio('是否需要港口服务', [words, 'NEED_PORT_SERVICE'], choicesFrom({ 是: 1, 否: 0 }), options)

/** The registers' texts hold 50 characters, unless a field says otherwise. */
export const withUsualLength = (all: Line[]): Line[] =>
  all.map(line => (isField(line) && line.kind === 'text' ? { max: 50, ...line } : line))
