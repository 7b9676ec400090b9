/** The quality inspection attributes of each goods category. Some categories have none, and some have only optional ones. */
import { goods } from '../../goods'
import type { Row } from '../../records'

/** Name, unit, whether it must be given, and a likely value; a number also has its decimals and its bounds. */
type Attribute = [name: string, unit: string, needed: 0 | 1, likely: string, figure?: [decimals: number, min: number, max: number]]

const ash: Attribute = ['灰分', '%', 1, '12.5', [2, 0, 100]]
const sulphur: Attribute = ['全硫', '%', 0, '0.68', [2, 0, 10]]
const ofCategory: Record<string, Attribute[]> = {
  煤炭: [['发热量', 'kcal/kg', 1, '5420', [0, 2000, 8000]], ash, sulphur, ['全水分', '%', 0, '9.4', [1, 0, 50]]],
  焦炭: [ash, sulphur],
  钢材: [['炉批号', '', 0, 'LP2611-07']],
}

export function attributesOf(name: string): Row[] {
  const category = goods.find(good => good.PARTSNAME_NAME === name)?.PNTREE_NAME ?? ''
  return (ofCategory[category] ?? []).map(([ATTR_NAME, ATTR_UNIT, IS_NEED, , figure], at) => {
    const [NUM_ROUND, MIN_VALUE, MAX_VALUE] = figure ?? []
    return {
      MID: at + 1,
      ATTR_NAME,
      ATTR_UNIT,
      IS_NEED,
      DROP_RULE: figure ? 2 : 1,
      DATA_TYPE: figure ? 1 : 3,
      NUM_ROUND,
      MIN_VALUE,
      MAX_VALUE,
    }
  })
}

/** Goods without attributes get no entry. */
export const attributeCounts = (names: string[]) =>
  [...new Set(names)]
    .map(PARTSNAME_NAME => {
      const all = attributesOf(PARTSNAME_NAME)
      return { PARTSNAME_NAME, ALL_COUNT: all.length, MUST_COUNT: all.filter(({ IS_NEED }) => IS_NEED).length }
    })
    .filter(({ ALL_COUNT }) => ALL_COUNT)

const likely = new Map(Object.values(ofCategory).flatMap(list => list.map(([name, , , value]) => [name, value] as const)))

/** A goods line with likely values, for the seeds. */
export function inspected(line: Row): Row {
  const found = attributesOf(line.PARTSNAME_NAME).map((attribute): Row => ({ ...attribute, VALUE: likely.get(attribute.ATTR_NAME) }))
  const QUALITY_STR = found.map(({ ATTR_NAME, VALUE, ATTR_UNIT }) => `${ATTR_NAME}: ${VALUE}${ATTR_UNIT}`).join('; ')
  return found.length ? { ...line, QUALITY_JSON: JSON.stringify(found), QUALITY_STR } : line
}
