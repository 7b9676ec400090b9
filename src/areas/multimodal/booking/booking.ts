/** What an order and a price comparison have in common: two ends, goods, boxes, days and transit ports. */
import { shallowRef, watch, type Ref } from 'vue'
import { bareNumber, is, setPointNumber, trim } from '@/checks'
import { blanks, formatDate, formatDateMinute } from '@/format'
import { onShow } from '@/navigation'
import { actFor, origin, runBy } from '@/navigation/origin'
import { comps } from '@/protocol/lists'
import { user } from '@/session'
import { cargoFrom } from '@/shared/logistics/goods'
import { portalTransitPorts } from '@/shared/logistics/transitPorts'
import { choicesFrom, chooseChips, chooser, date, levels, loadAreas, radio, region, textarea } from '@/ui'
import type { Choice, Choices, Row } from '@/ui'
import { BOX_BUSINESS, BULK_BUSINESS, boxOwners, boxTypes, worded } from '../choices'
import { GOODS_CHOOSER, atMidnight, chips, figureField, fromTomorrow, given, loginFirst, phone, typed } from '../entries'
import type { Entry, Options } from '../entries'

export const ends = [
  { word: '发运', kind: 'DISPATCH', area: 'DELIVERY', person: '发货人', who: 'CONSIGNOR' },
  { word: '收货', kind: 'RECEIPT', area: 'COMPLETE', person: '收货人', who: 'CONSIGNEE' },
] as const
export type End = (typeof ends)[number]

/** The keys of an address's names; each has its code beside it. */
export const levelsOf = ({ area }: End) => ['PROVINCE', 'CITY', 'JURISDICTION', 'STREET'].map(level => `${area}_${level}`)

function blankEnd(end: End) {
  const { kind, area } = end
  const address = levelsOf(end).map(key => `${key}_CODE ${key}`)
  return {
    [area]: [],
    ...blanks(`${kind}_TYPE ${address.join(' ')} ${kind}_DETAIL_ADDRESS`),
    ...blanks(`${kind}_PORT_CODE ${kind}_PORT ${kind}_STATION_CODE ${kind}_STATION`),
  }
}

/** The keys that both bills send, filled or not. */
export const blankBooking = (): Row => ({
  ...blanks('CREATE_DATE CREATE_DATE_STR BUSINESS_TYPE WORK_TYPE OPERATOR_CODE OPERATOR_NAME'),
  ...blankEnd(ends[0]),
  ...blankEnd(ends[1]),
  ...blanks('CARGO_NAME CARGO_CATEGORY CARGO_CODE PARTSNAME_NUMUNIT'),
  ...blanks('CONTAINER_TYPE CARGO_SOURCE CONTAINER_CLASS CONTAINER_USAGE CONTAINER_QUANTITY EX_DELIVERY_DATE EX_COMPLETE_DATE PORT_LIST'),
  PORT_LIST_STR: [],
  NEED_PORT_SERVICE: '0',
  CREATE_REMARK: '',
})

export const businessType = radio('业务类型', 'BUSINESS_TYPE', worded(BOX_BUSINESS, BULK_BUSINESS), { must: true })
export const workType = chips('作业类型', ['WORK_TYPE'], worded('散货运输', '重箱运输', '提空返重', '提重返空', '空箱运输'))

export const cargo: Entry[] = [
  chooser('货物名称', 'CARGO_NAME', cargoFrom(GOODS_CHOOSER), { must: true }),
  given('货物大类', 'CARGO_CATEGORY', { demanded: true, hint: '请选择货物名称' }),
  given('货物编码', 'CARGO_CODE', { demanded: true, hint: '请选择货物名称' }),
]
export const quantityField = (label: string, key: string, options?: Options) =>
  figureField(label, key, { max: 9, clean: setPointNumber, ...options })

const boxClasses = worded('35TONCD-35吨通用箱', 'TY-通用箱', 'LC-冷藏箱', '30TONCD-30吨通用箱', 'GX-罐箱', 'CD-敞顶箱', 'GS-干散货箱')

/** Hidden for bulk goods, but sent with whatever they hold. */
export const boxes = (type?: Options): Entry[] =>
  [
    { ...radio('箱型', 'CONTAINER_TYPE', boxTypes), ...type },
    chips('箱属', ['CARGO_SOURCE_STR', 'CARGO_SOURCE'], boxOwners),
    chips('箱类', ['CONTAINER_CLASS'], boxClasses),
    radio('集装箱用途', 'CONTAINER_USAGE', worded('白货', '黑货')),
    quantityField('箱量', 'CONTAINER_QUANTITY'),
  ].map(entry => ({ ...entry, must: true, when: (form: Row) => form.BUSINESS_TYPE === BOX_BUSINESS }))

const expected = (label: string, key: string, must = false) =>
  date(label, `${key}_STR`, { must, days: fromTomorrow, then: (form, chosen) => (form[key] = atMidnight(chosen)) })

const portService: Entry[] = [
  {
    ...radio('港口服务', ['', 'NEED_PORT_SERVICE'], choicesFrom({ 是: '1', 否: '0' }), { must: true }),
    missing: '是否需要港口服务不能为空！',
  },
  textarea('备注', 'CREATE_REMARK', { max: 1024, clean: trim }),
]

/** A list that is loaded in full when the form opens. After a failure it is requested again when its sheet opens. */
function useWholeList(from: Choices) {
  const rows = shallowRef<Choice[]>([])
  const offer: Choices = async () => {
    const result = rows.value.length ? rows.value : (await from('', 1, {}, 10_000))?.result
    if (!result) return
    rows.value = result
    return { result, totalCount: result.length }
  }
  return { rows, offer, begun: offer(), nameOf: (code: unknown) => rows.value.find(row => is(code, row.code!))?.name ?? '' }
}

export function useBooking(form: Row, filed: Ref<boolean>) {
  loginFirst()
  let provinces: Row[] = []
  loadAreas().then(found => (provinces = found))
  const ports = useWholeList(comps.dispatchPort)
  const stations = useWholeList(comps.receiptStation)

  onShow(() => {
    if (filed.value) return
    const { userName = '', userId = '', memberName = '', memberCode = '' } = user()
    Object.assign(form, { CREATE_DATE: formatDate(Date.now()), CREATE_DATE_STR: formatDateMinute(Date.now()) })
    Object.assign(form, { OPERATOR_NAME: userName, OPERATOR_CODE: userId, CUSTOMER_NAME: memberName, CUSTOMER_CODE: memberCode })
  })

  // A route names its ports and stations by their codes alone, and may come before or after the lists.
  function nameFrom(list: typeof ports, key: string) {
    watch(
      () => list.nameOf(form[`${key}_CODE`]),
      name => (form[key] = name),
    )
  }
  for (const { kind } of ends) {
    nameFrom(ports, `${kind}_PORT`)
    nameFrom(stations, `${kind}_STATION`)
  }

  function endOf(end: End): Entry[] {
    const { word, kind, area, person, who } = end
    const isAt = (type: string) => () => form[`${kind}_TYPE`] === type
    function takeAddress(_: Row, places: Row[]) {
      form[area] = places.map(place => place.AREA_CODE)
      levels(...levelsOf(end))(form, places)
    }
    const address = region(`${word}地址`, `${area}_STR`, { regions: loadAreas, separator: '/', then: takeAddress })
    return [
      radio(`${word}类型`, `${kind}_TYPE`, worded('地址', '港口', '站点'), { must: true }),
      { ...address, code: area, must: true, when: isAt('地址') },
      chips(`${word}港口`, [`${kind}_PORT`, `${kind}_PORT_CODE`], ports.offer, { must: true, when: isAt('港口') }),
      chips(`${word}站点`, [`${kind}_STATION`, `${kind}_STATION_CODE`], stations.offer, { must: true, when: isAt('站点') }),
      typed('详细地址', `${kind}_DETAIL_ADDRESS`, { max: 64, long: true, must: isAt('地址'), when: () => form[`${kind}_TYPE`] }),
      typed(person, who, { must: true, max: 8 }),
      phone('联系电话', `${who}_PHONE`, { must: true, max: 11, clean: bareNumber }),
    ]
  }

  /** They go in the order of the list, not of the taps. */
  function takeTransitPorts(marked: Choice[]) {
    const chosen = ports.rows.value.filter(port => marked.some(({ code }) => is(code, port.code!)))
    Object.assign(form, { PORT_LIST_STR: chosen.map(port => port.code), PORT_LIST_NAME: chosen.map(port => port.name).join('/') })
  }
  async function chooseTransitPorts() {
    const chosen = form.PORT_LIST_STR.map((code: string) => ({ code }))
    const marked = await chooseChips('中转港', ports.offer, { chosen, many: true, reset: () => takeTransitPorts([]) })
    if (marked) takeTransitPorts(marked)
  }
  const wishes = [
    expected('预计发货', 'EX_DELIVERY_DATE', true),
    expected('预计送达', 'EX_COMPLETE_DATE'),
    chooser('中转港', 'PORT_LIST_NAME', chooseTransitPorts),
  ]

  /** Looks up an address's names by code in the region tree. An unknown code keeps the name that came with it. */
  function namesOf(end: End) {
    const names: Row = {}
    let level = provinces
    for (const key of levelsOf(end)) {
      const place = level.find(({ AREA_CODE }) => is(form[`${key}_CODE`], AREA_CODE))
      if (place) names[key] = place.AREA_NAME
      level = place?.children ?? []
    }
    return names
  }

  const [dispatch, receipt] = ends.map(endOf) as [Entry[], Entry[]]
  return {
    /** All sections of the form; each of the two bills supplies its own header and goods entries. */
    sections: (head: Entry[], goods: Entry[]): Record<string, Entry[]> => ({
      基本信息: head,
      发运信息: dispatch,
      收货信息: receipt,
      货物信息: goods,
      收发货要求: wishes,
      是否需要港口服务: portService,
    }),
    async record(): Promise<Row> {
      // They name the ports and stations of a route. What never came is asked for once more, if a name is missing.
      const own = origin()
      const isNamed = (place: string) => ends.every(({ kind }) => !form[`${kind}_${place}_CODE`] || form[`${kind}_${place}`])
      const name = async (list: typeof ports, place: string) => (await list.begun) ?? (isNamed(place) || runBy('silent', list.offer))
      await Promise.all([name(ports, 'PORT'), name(stations, 'STATION')])
      actFor(own)
      return {
        ...form,
        ...namesOf(ends[0]),
        ...namesOf(ends[1]),
        PORT_LIST: portalTransitPorts(form.PORT_LIST_STR, ports.rows.value),
      }
    },
  }
}
