/**
 * A likely value for a field, found by its name, so that a kind of bill only lists its fields. The same number always gives the
 * same value, the fields of one number fit together (weight times price is the money), and dates count from today.
 */
import { anyCode, isCoded } from './dictionaries'
import { cents } from './figures'
import { goods } from './goods'
import { place, ports, stations, warehouses } from './places'

export const MINUTE = 60_000
export const DAY = 24 * 60 * MINUTE
const two = (number: number) => String(number).padStart(2, '0')

let pretended: number | undefined
/** Fakes the current time, for bills of earlier days; without an argument it restores the real time. */
export const pretend = (moment?: number) => void (pretended = moment)

/** A timestamp in the server's format, the given number of minutes from now. */
export function soon(minutes = 0) {
  const at = new Date((pretended ?? Date.now()) + minutes * MINUTE)
  return `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())} ${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`
}
/** A day, counted from today. */
export const day = (days = 0) => soon((days * DAY) / MINUTE).slice(0, 10)

const pick = <T>(choices: readonly T[], i: number) => choices[i % choices.length]!
function list(names: string) {
  const choices = names.split(' ')
  return (i: number) => pick(choices, i)
}

const people = list('周明 陈立 孙雨桐 何建国 林晓 郑伟 许倩 高远 罗佳 唐志强')
const phone = (i: number) => '138' + String(10000000 + ((i * 7919) % 89999999))
const weight = (i: number) => (((i * 37) % 40) + 1) * 50
const price = (i: number) => pick(goods, i).price

/** Goods leave from one place and arrive at another. */
const at = (name: string, i: number) => place(/^_?(END|COMPLETE|CONSIGNEE|RECEI|DEST|E_)/.test(name) ? i + 3 : i)
const region = (name: string, level: 'province' | 'city' | 'district', i: number) =>
  at(name, i)[level][name.includes('_CODE') ? 'AREA_CODE' : 'AREA_NAME']
const fullAddress = (name: string, i: number) => {
  const { province, city, district, street } = at(name, i)
  return province.AREA_NAME + city.AREA_NAME + district.AREA_NAME + street
}
const station = (name: string, i: number) => pick(stations, /RECEI|TO_|ARRIV/.test(name) ? i + 4 : i)
const port = (name: string, i: number) => pick(ports, /RECEI|DEST|RETURN/.test(name) ? i + 2 : i)

/** The first matching rule wins, so specific rules come first. */
const rules: [fits: RegExp, value: (i: number, name: string) => unknown][] = [
  [
    /_PATH(URL)?$|_URL$|_PDF$|^URL$/,
    (i, name) => `sample/${/IMAGE|LOGO|PIC/.test(name) ? '图片' : '附件'}${i + 1}.${/IMAGE|LOGO|PIC/.test(name) ? 'png' : 'pdf'}`,
  ],
  [/FILE_NAME|PATH_NAME|PDF_NAME/, i => `附件${i + 1}.pdf`],
  [/FILE_(EXT|TYPE)$/, () => 'pdf'],

  [/DATE_STR$|DATE_END|END_DATE|ENDDATE|DEADLINE|DEN_DATE|EXPIRE|VALIDITY|PERIOD_END/, i => day(20 + (i % 40))],
  [/SYSTEMDATE|_TIME$|CREATE_DATE|SUBMIT_DATE|ADATE$/, i => soon(-i * 397)],
  [/DATE/, i => day(-(i % 90))],

  [/PROVINCE/, (i, name) => region(name, 'province', i)],
  [/CITY/, (i, name) => region(name, 'city', i)],
  [/JURISDI|_TOWN|COUNTY|ADDRESS_AREA/, (i, name) => region(name, 'district', i)],
  [/WAREHOUSE_ADDR/, i => pick(warehouses, i).address],
  [/FULL_ADDR|ADDRSTR|ADDERSS|ADRESS|ADDRESS_STR/, (i, name) => fullAddress(name, i)],
  [/ADDR|STREET/, (i, name) => at(name, i).street],

  [/WEIGHTUNIT|_UNIT$/, () => '吨'],
  [/NUMUNIT/, () => '件'],
  [/WAREHOUSE.*CODE/, i => pick(warehouses, i).code],
  [/WAREHOUSE/, i => pick(warehouses, i).name],
  [/WAREAREA|GOODS_CODESTR10$/, list('A区 B区 C区 露天区')],
  [/WAREPLACE|GOODS_CODESTR1$/, list('A-01 A-02 B-01 C-03')],
  [/STATION.*CODE/, (i, name) => station(name, i).code],
  [/STATION|SITE_NAME/, (i, name) => station(name, i).name],
  [/(PORT|SHIPPORT)_CODE$/, (i, name) => port(name, i).code],
  [/PORT(_NAME|_LIST_NAME)?$|PORTSTR$/, (i, name) => port(name, i).name],

  [/CARNUM_COLOR|PLATE_COLOR/, list('黄色 蓝色 黄绿色')],
  [/CARNUM|TRUCK_NUMBER|CAR_NUMBER/, i => '晋A' + String(10000 + ((i * 733) % 89999))],
  [/MMSI/, i => 412000000 + i * 97],
  [/SHIP_?NAME|SHIPNUM/, list('澄江18 临江66 海泰9 望潮7')],

  [/PHONE|MOBILE|_TEL$|LXRTEL|CONTACT_(INFO|NUMBER|TEL)|HANDLER_CONTACT/, phone],
  [/IDCARD|ID_CARD|IDENTITY/, i => '14010519' + String(8001010000 + i * 37)],
  [/POSTCODE/, i => '0300' + String(10 + (i % 80))],
  [/EMAIL/, i => `lianxi${i + 1}@example.com`],
  [/USER_?NAME|PERSON|PEOPLE|LINKMAN|CONTACT|DRIVER|HANDLER|EMPLOYEE_NAME|OPERATOR_NAME|APPLY_USER|CONSIGNEE$|CONSIGNOR$|_LXR$/, people],
  [/DEPT_CODE/, list('D01 D02 D03')],
  [/DEPT/, list('业务一部 业务二部 综合部')],
  [/CARRIER.*NAME|TRANSCORPNAME/, list('澄运物流有限公司 北岭铁运有限公司 海泰航运有限公司')],

  [/BANK_NAME$|OPEN_BANK$|BANKNAME|_BANK$|INNERBANK/, list('临江商业银行 澄州农村商业银行股份有限公司临江经济技术开发区支行 海泰银行')],
  [/ACCOUNT/, i => '6222' + String(100000000000 + i * 7331)],
  [/TANU|TAX_(NUMBER|ID)/, i => '9114' + String(100000000000 + i * 977) + 'XA'],

  [/TAXRATE/, () => 0.13],
  [/RATIO|PERCENT/, i => 60 + (i % 3) * 10],
  [/_RATE|LOSS_STANDARD/, i => (i % 4) + 1],
  [/EX_?PRICE/, i => cents(price(i) / 1.13)],
  [/PRICE/, price],
  [/EXMONEY/, i => cents((weight(i) * price(i)) / 1.13)],
  [/TAXMONEY/, i => cents(weight(i) * price(i) - (weight(i) * price(i)) / 1.13)],
  [/MARGIN|DEPOSIT|INTEREST|FEE$|COST_AMOUNT/, i => (i % 9) * 500 + 1000],
  [/MONEY|AMOUNT|AMOUT/, i => cents(weight(i) * price(i))],
  [/START_ORDER|SATRT_ORDER/, () => 50],
  [/WEIGH|_TON$|CAPACITY/, weight],
  [/(NUM|COUNT|QUANTITY|_QTY)\d?$/, i => (i % 20) + 1],
  [/PERIOD|CYCLE|_DAYS?$/, i => ((i % 3) + 1) * 30],

  [/^(IS|HAS|CAN)_|_FLAG$/, i => i % 2],
  [
    /REMARK|DESC|REASON|CONTENT/,
    list(
      '请按约定时间办理 — 货到后请至少提前两个工作日电话联系仓库值班人员，并携带提货单、身份证和车辆行驶证原件办理入场手续 以过磅数量为准',
    ),
  ],
  [/PROJECT_NAME|COMPARE_NAME/, i => `${pick(goods, i).PARTSNAME_NAME}${['采购', '运输', '仓储'][i % 3]}项目${i + 1}期`],
  [/SCONTRACT_OTHERCODE/, (i, name) => `澄煤购销字〔${day().slice(0, 4)}〕${number(name.slice(0, 2), i)}号`],
  [/CODE|BATCH|CONTRACT|_NO$|NUMBER|^MID$/, (i, name) => number(name.replace(/[^A-Z]/g, '').slice(0, 2), i)],
]

/** A bill's number: the kind's prefix, the date, and a running number. */
export const number = (mark: string, i: number, days = -(i % 90)) =>
  mark + day(days).replaceAll('-', '').slice(2) + String(i + 1).padStart(4, '0')

const sample = (i: number) => `样例${(i % 9) + 1}`

/** The seeds ask for the same few hundred names over and over, so each is tried against the rules once. */
const ruleByName = new Map<string, (i: number, name: string) => unknown>()
function ruleFor(name: string) {
  if (!ruleByName.has(name)) ruleByName.set(name, rules.find(([fits]) => fits.test(name))?.[1] ?? sample)
  return ruleByName.get(name)!
}

export function value(name: string, i: number): unknown {
  const good = pick(goods, i) as Record<string, unknown>
  if (name in good) return good[name]
  if (isCoded(name)) return anyCode(name, i)
  return ruleFor(name)(i, name)
}

/** Likely values for the fields named in a space-separated string. */
export const fields = (i: number, names: string): Record<string, any> =>
  Object.fromEntries(
    names
      .split(' ')
      .filter(Boolean)
      .map(name => [name, value(name, i)]),
  )

/** The lines of a bill. */
export const rows = (count: number, names: string, i = 0) => Array.from({ length: count }, (_, line) => fields(i + line * 7, names))
