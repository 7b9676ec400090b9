/** The colours of kinds and flags. Each table may have a default colour for unknown values. */
import { h } from 'vue'
import { isNull } from '@/checks'
import type { Format } from '@/ui'
import './tags.css'

type Colour = 'blue' | 'green' | 'orange' | 'purple' | 'red' | 'teal' | 'pink' | 'amber' | ''
type Colours = Record<string, Colour>

export const tag = (words: unknown, colour: Colour = '') => h('span', { class: ['tag', colour] }, isNull(words) ? '-' : String(words))

const byCode =
  (colours: Colours, usual: Colour = '') =>
  (code: unknown) =>
    colours[String(code)] ?? usual

/** Business: 采购, 销售, 物流, 港口, by code or by name. */
export const bizTagClass = byCode(
  { 1: 'blue', 2: 'green', 3: 'orange', 4: 'purple', 采购: 'blue', 销售: 'green', 物流: 'orange', 港口: 'purple' },
  'blue',
)
/** How a contract is settled; the list of payments has colours of its own for it. */
export const ddTagClass = byCode({ 1: 'blue', 2: 'green', 3: 'orange' }, 'blue')
export const deliveryTagClass = byCode({ 1: 'teal', 2: 'pink', 3: 'amber' }, 'teal')
/** Whether goods, money and invoices of a contract are complete. */
export const flagClass = byCode({ 0: 'red', 1: 'blue' })

/** An invoice's kind and type come as a code or as text. Text is matched by substring, and the first match wins. */
const byWords = (words: [part: string, colour: Colour][], codes: Colours, usual: Colour) => (value: unknown) => {
  const text = String(value ?? '')
  return words.find(([part]) => text.includes(part))?.[1] ?? codes[text] ?? usual
}
export const invoiceClassTagClass = byWords(
  [
    ['全电普票', 'blue'],
    ['全电专票', 'green'],
    ['电子普票', 'orange'],
    ['电子专票', 'purple'],
    ['专用发票', 'red'],
    ['普通发票', 'teal'],
  ],
  { 1: 'blue', 2: 'green', 3: 'orange', 4: 'purple', 5: 'red', 6: 'teal' },
  'blue',
)
export const invoiceTypeTagClass = byWords(
  [
    ['红票', 'red'],
    ['蓝票', 'blue'],
    ['定额', 'orange'],
    ['正常', 'green'],
  ],
  { 1: 'green', 2: 'red', 3: 'blue', 4: 'orange' },
  'green',
)

/** Writes a value as a tag; its colour follows the value itself, or a code beside it. */
export const tagged =
  (colour: (code: unknown) => Colour, code?: string): Format =>
  (words, row) =>
    isNull(words) ? '' : tag(words, colour(code ? row[code] : words))

/** Colours for the states and kinds that a whole order sends as text. */
const families = {
  mainOrder: byCode({ 采购: 'orange', 销售: 'blue', 物流: 'green' }, 'purple'),
  loOrder: byCode({ 运输完成: 'purple', 部分发运: 'blue', 全部发运: 'green', 已关闭: 'orange', 已作废: 'red', 已冻结: 'red' }),
  loContract: byCode({ 审核中: 'blue', 部分发运: 'blue', 审核通过: 'green', 驳回: 'red' }),
  loDD_TYPE: byCode({ 散货: 'orange', 集装箱: 'blue', 件杂货: 'purple' }),
  loDD_TYPE_START: byCode({ 地址: 'green', 港口: 'blue', 站点: 'orange' }),
  loDATA_ENTRUSTSTR: byCode({ 未开工: 'blue', 作业中: 'green', 已关闭: 'orange', 已作废: 'red' }),
  loIS_ATSHIPPORTSTR: byCode({ 是: 'blue', 否: 'orange' }),
  loDD_TYPE_LEAVEPORT: byCode({ 汽车: 'purple', 火车: 'green', 船舶: 'blue' }),
}
export const getTypeClass = (family: keyof typeof families, word: unknown) => families[family](word)
export const typed = (family: keyof typeof families) => tagged(families[family])
