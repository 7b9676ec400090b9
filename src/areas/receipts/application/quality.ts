/** The quality of goods: the server names the attributes of each kind, and the owner gives their values. */
import { reactive, shallowReactive } from 'vue'
import { is } from '@/checks'
import { attributes as attributesIn, goodsInfo, listOf } from '@/format'
import { FormSheet, pick, sheet, text, type Action, type Field, type Line, type Row } from '@/ui'
import { financeAssets } from '../api'
import { decimalsInWords, isBlank } from '../rules'
import { isNumeric, receiptFormCheck } from './checks'

export const hasAttributes = (line: Row) => Number(line.ALL_COUNT) > 0
export const lacksQuality = (line: Row) => Number(line.MUST_COUNT) > 0 && isBlank(line.QUALITY_JSON)

/** Stores in each line how many attributes its kind has, and how many are required. Returns false if the request failed. */
export async function countAttributes(lines: Row[]) {
  let told = false
  await financeAssets.queryAttributeCount({ PARTSNAME_NAME_LIST: lines.map(line => line.PARTSNAME_NAME) }, ({ data }) => {
    told = true
    for (const line of lines) {
      const { ALL_COUNT = null, MUST_COUNT = null } = listOf(data?.data).find(kind => kind.PARTSNAME_NAME === line.PARTSNAME_NAME) ?? {}
      Object.assign(line, { ALL_COUNT, MUST_COUNT })
    }
  })
  return told
}

async function attributesOf(PARTSNAME_NAME: string) {
  let found: Row[] | undefined
  await financeAssets.queryAttribute({ PARTSNAME_NAME }, ({ data }) => (found = listOf(data?.attrList)))
  return found
}

export function attributeHint({ DROP_RULE, DATA_TYPE, NUM_ROUND, MIN_VALUE, MAX_VALUE, valueList }: Row) {
  if (!is(DROP_RULE, 2)) return !listOf(valueList).length ? '请输入' : is(DROP_RULE, 1) ? '请选择或输入' : '请选择'
  if (!is(DATA_TYPE, 1)) return is(DATA_TYPE, 2) ? '请选择' : '请输入'
  if (!Number(NUM_ROUND)) return '请输入整数'
  const bounds = [!isBlank(MIN_VALUE) && `最小值: ${MIN_VALUE}`, !isBlank(MAX_VALUE) && `最大值: ${MAX_VALUE}`]
  return ['请输入数字', `保留${decimalsInWords(Number(NUM_ROUND))}`, ...bounds].filter(Boolean).join(',')
}

/** The attributes as a goods line stores them: all as JSON, and those with a value as display text. */
export const qualityOf = (attributes: Row[]) => ({
  QUALITY_JSON: JSON.stringify(attributes),
  QUALITY_STR: attributes
    .filter(({ VALUE }) => !isBlank(VALUE))
    .map(({ ATTR_NAME, VALUE, ATTR_UNIT }) => `${ATTR_NAME}: ${VALUE}${ATTR_UNIT ?? ''}`)
    .join('; '),
})

/** The attributes as they are now, with the values that the line was given before. */
export function prefilled(attributes: Row[], line: Row) {
  const saved = attributesIn(line.QUALITY_JSON)
  return attributes.map(attribute => {
    const VALUE = saved.find(each => is(each?.MID, attribute.MID))?.VALUE
    return isBlank(VALUE) ? attribute : { ...attribute, VALUE }
  })
}

// A sheet fills one record, so each attribute's value lies in it under a key of its own.
const keyAt = (at: number) => `VALUE_${at}`
const valuesOf = (attributes: Row[]) => Object.fromEntries(attributes.map(({ VALUE }, at) => [keyAt(at), VALUE ?? '']))
const filled = (attributes: Row[], form: Row) => attributes.map((attribute, at): Row => ({ ...attribute, VALUE: form[keyAt(at)] }))

const fieldOf = (attribute: Row, at: number) =>
  text(attribute.ATTR_NAME, keyAt(at), {
    must: is(attribute.IS_NEED, 1),
    hint: attributeHint(attribute),
    unit: attribute.ATTR_UNIT,
    keys: isNumeric(attribute) ? 'decimal' : undefined,
  })

function firstProblem(attributes: Row[], form: Row) {
  const messages = filled(attributes, form).map(receiptFormCheck.qualityItemValidate)
  const at = messages.findIndex(Boolean)
  return at < 0 ? undefined : { message: messages[at]!, row: form, key: keyAt(at) }
}

const askValues = (row: Row, fields: (Line | Field)[], options: Partial<Action>) =>
  sheet(FormSheet, { title: '质检信息维护', row, fields, action: { text: '保存', run: () => true, ...options } })

/** Lets the user enter the quality values of one line. */
export async function setQuality(line: Row) {
  const attributes = await attributesOf(line.PARTSNAME_NAME)
  if (!attributes) return
  const form = reactive(valuesOf(prefilled(attributes, line)))
  const fields = [{ label: '物资', value: () => goodsInfo(line) }, ...attributes.map(fieldOf)]
  if (await askValues(form, fields, { checks: [() => firstProblem(attributes, form)] }))
    Object.assign(line, qualityOf(filled(attributes, form)))
}

const NARROWING = { GOODS_MATERIAL: '型号', GOODS_SPEC: '规格', PRODUCTAREA_NAME: '产地' }
const ANY = { GOODS_MATERIAL: '', GOODS_SPEC: '', PRODUCTAREA_NAME: '' }

/** Whether the line matches the name in `goods`, and its model, size and origin where those are given. */
export const isMeant = (line: Row, goods: Row) =>
  line.PARTSNAME_NAME === goods.PARTSNAME_NAME && Object.keys(NARROWING).every(key => !goods[key] || goods[key] === line[key])

const choicesIn = (lines: Row[], key: string) => [...new Set(lines.map(line => line[key]).filter(Boolean))].map(name => ({ name }))

/** Lets the user enter the same quality values for all lines of one kind. */
export async function setQualityOfKind(lines: Row[]) {
  const form = reactive<Row>({ PARTSNAME_NAME: '', ...ANY })
  const fields = shallowReactive<Field[]>([])
  const names = choicesIn(lines.filter(hasAttributes), 'PARTSNAME_NAME')
  let kind: { name: string; attributes: Row[] } = { name: '', attributes: [] }

  function show() {
    const ofKind = lines.filter(line => line.PARTSNAME_NAME === kind.name)
    fields.length = 0
    fields.push(
      pick('品名', 'PARTSNAME_NAME', names, { must: true, hint: '请选择', then: (_, { name }) => turnTo(name) }),
      ...Object.entries(NARROWING).map(([key, label]) => pick(label, key, choicesIn(ofKind, key), { hint: '请选择' })),
      ...kind.attributes.map(fieldOf),
    )
  }
  /** The name changes only once its attributes have loaded: one kind's values must never reach the lines of another. */
  async function turnTo(name: string) {
    form.PARTSNAME_NAME = kind.name
    const attributes = name && name !== kind.name && (await attributesOf(name))
    if (!attributes) return
    kind = { name, attributes }
    Object.assign(form, { PARTSNAME_NAME: name }, ANY, valuesOf(attributes))
    show()
  }

  show()
  const given = await askValues(form, fields, {
    checks: [['PARTSNAME_NAME', '请选择品名'], () => firstProblem(kind.attributes, form)],
    question: '系统将自动匹配已选择的物资信息并统一设置质检信息',
  })
  if (given) for (const line of lines) if (isMeant(line, form)) Object.assign(line, qualityOf(filled(kind.attributes, form)))
}
