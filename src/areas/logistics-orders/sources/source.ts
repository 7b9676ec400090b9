/** The register of goods sources, and the fields of its form. */
import { joined, number } from '@/format'
import { codes } from '@/protocol/lists'
import { date, pick, text, textarea, type Line, type Row } from '@/ui'
import { sourceSupply } from '../api'
import type { Register } from '../register'
import {
  BOTH_ENDS,
  cargoFields,
  fieldsByType,
  figureIn,
  isBoxed,
  portService,
  regionKeys,
  typeByTerms,
  withUsualLength,
  type End,
} from '../transport'

export const sources: Register = {
  key: 'SUPPLY_BILLCODE',
  list: '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplayList',
  form: '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplyDetail',
  read: sourceSupply.querySupplyDetail,
  parts: ['hyBean', 'zzList'],
  checks: [figureIn('PLAN_CARRIED', '数量'), source => (isBoxed(source) ? figureIn('CONTAINER_QUANTITY', '箱量')(source) : undefined)],
  save: sourceSupply.saveSupply,
}

/** So the server spells them. */
const ADDRESS = { DISPATCH: 'DELIVERY_ADRESS', RECEIPT: 'COMPLETE_ADRESS' }

/** Derives each end's type from the business terms, and its address from its region. An address stored without a region is kept. */
export function followTerms(source: Row, options?: { stored: boolean }) {
  typeByTerms(source, source.BUSINESS_TERMS, options)
  for (const end of BOTH_ENDS) {
    for (const key of regionKeys(end)) source[key] ||= ''
    source[ADDRESS[end]] = joined(...regionKeys(end))(source) || source[ADDRESS[end]] || ''
  }
}

/** Whether an end leads to the stored port or station, of which the code or the name may be missing. */
function isSamePlace(source: Row, stored: Row, end: End) {
  const type = `${end}_TYPE`
  const name = `${end}_${source[type] === '站点' ? 'STATION' : 'PORT'}`
  const code = `${name}_CODE`
  const key = source[code] && stored[code] ? code : name
  return [type, key].every(each => String(source[each] ?? '') === String(stored[each] ?? ''))
}

/**
 * The supply hall shows the region of an end. Under a port or station the form hides it, so it is sent as it was stored with that one,
 * and as empty with any other.
 */
export function withOwnRegions(source: Row, stored: Row) {
  const sent = { ...source }
  for (const end of BOTH_ENDS) {
    if (source[`${end}_TYPE`] === '地址') continue
    const isStored = isSamePlace(source, stored, end)
    for (const key of [...regionKeys(end).flatMap(each => [each, `${each}_CODE`]), ADDRESS[end]])
      if (key in sent) sent[key] = (isStored && stored[key]) || ''
  }
  return sent
}

function endFields(end: End) {
  const { type, region, street, port, station, people } = fieldsByType(end, ADDRESS[end])
  return [type, region, { ...port, hint: '请选择港口名称' }, station, street, ...people]
}

const forBoxes = { when: isBoxed, must: true }

const fields: Record<string, Line[]> = {
  基本信息: [
    { label: '货源单号', value: 'SUPPLY_BILLCODE' },
    { label: '货源单位', value: 'SUPPLY_COMPANY_NAME' },
    pick('货物形式', 'BUSINESS_TYPE', codes.queryBusinessType, { must: true }),
    pick('业务条款', ['BUSINESS_TERMS', 'BUSINESS_TERMS_CODE'], codes.queryBusinessTerms, {
      must: true,
      then: source => followTerms(source),
    }),
    date('单据日期', 'SUPPLY_DATE'),
    text('联系人', 'CONTACT_PERSON', { must: true }),
    text('联系方式', 'CONTACT_INFORMATION', { must: true, keys: 'tel' }),
    { label: '操作人', value: 'OPERATOR_NAME' },
  ],
  货物信息: [
    ...cargoFields('/pages/apps/multipleOperations/sourceSupplyManagement/selectGoods'),
    text('数量', 'PLAN_CARRIED', { must: true, keys: 'decimal' }),
    pick('货物单位', 'GOODS_UNIT', codes.queryPartsnameNumUnit, { must: true }),
    text('预计总金额', 'ES_TOTAL_AMOUNT', { must: true, keys: 'decimal', as: amount => number(amount) }),
    pick('期望运输方式', 'EX_TRANSPORT_METHOD', codes.transportMethod, { must: true, hint: '请选择货期望运输方式' }),
    pick('箱用途', ['CONTAINER_USAGESTR', 'CONTAINER_USAGE'], codes.queryContainerUsage, forBoxes),
    pick('箱属', ['CARGO_SOURCE_STR', 'CARGO_SOURCE'], codes.queryCargoSource, forBoxes),
    pick('箱类', ['CONTAINER_CLASS_STR', 'CONTAINER_CLASS'], codes.queryContainerClass, forBoxes),
    pick('箱型', 'CONTAINER_TYPE', codes.queryContainerType, forBoxes),
    text('箱量', 'CONTAINER_QUANTITY', { when: isBoxed, keys: 'numeric' }),
  ],
  发运信息: endFields('DISPATCH'),
  收货信息: endFields('RECEIPT'),
  收发货要求: [
    date('预计发货日期', 'EX_DELIVERY_DATE', { must: true }),
    date('预计到达日期', 'EX_COMPLETE_DATE'),
    textarea('主表备注', 'SUPPLY_REMARK', { max: 200 }),
    portService('NEED_PORT_SERVICESTR', { must: true }),
  ],
}

export const sections = Object.entries(fields).map(([title, all]) => ({ title, lines: withUsualLength(all) }))
