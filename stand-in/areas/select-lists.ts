/** The options of the app's pickers: dictionaries, record lists identified by id, and the region trees. */
import { dictionaries, parse, systems } from '../dictionaries'
import { categories, goods } from '../goods'
import { open, paged, put, type Area, type Operation } from '../operations'
import { account, company } from '../people'
import { ports, regions, stations, warehouses, type Region } from '../places'
import { refuse, type Row } from '../records'

/** Rows with a code and a name; a form reads further columns of some lists, and a filter compares the columns that it names. */
type List = () => Row[]

const rowsOf = (words: Map<string, string>) => [...words].map(([code, name]) => ({ code, name }))
/**
 * The words are parsed when the list is asked for, not when this table is built, so each request
 * gets rows of its own.
 */
const choices =
  (words: string): List =>
  () =>
    rowsOf(parse(words))

/**
 * A company may hold several roles, separated by commas, and passes if it has at least one of
 * those asked for: `GYS,KH` is found by either. Without roles all companies pass. The columns are
 * repeated under their own names because `chosen` filters by column name.
 */
const companies =
  (...roles: string[]): List =>
  () =>
    company.all
      .filter(({ COMPANY_ASSESS_TYPE }) => !roles.length || roles.some(role => COMPANY_ASSESS_TYPE.split(',').includes(role)))
      .map(({ COMPANY_CODE, COMPANY_NAME, COMPANY_ASSESS_TYPE }) => ({
        code: COMPANY_CODE,
        name: COMPANY_NAME,
        COMPANY_CODE,
        COMPANY_NAME,
        COMPANY_ASSESS_TYPE,
      }))

const people: List = () =>
  account.all.map(({ USER_ID, USER_NAME, COMPANY_CODE }) => ({ code: USER_ID, name: USER_NAME, EMPLOYEE_NAME: USER_NAME, COMPANY_CODE }))

const depots: List = () =>
  warehouses.map(({ address, ...row }) => ({ ...row, WAREHOUSE_CODE: row.code, WAREHOUSE_NAME: row.name, WAREHOUSE_ADDRESS: address }))
/**
 * Ports carry both the WAREHOUSE_ and the SHIPPORT_ names, so the same rows serve the port pickers
 * and the list that joins them to the depots.
 */
const quays: List = () =>
  ports.map(({ address, ...row }) => ({
    ...row,
    WAREHOUSE_CODE: row.code,
    WAREHOUSE_NAME: row.name,
    SHIPPORT_CODE: row.code,
    SHIPPORT_NAME: row.name,
    SHIPPORT_ADDRSTR: address,
  }))
/**
 * Code and name of the bureau use the same remainder and so stay a pair: station 4 has remainder 1
 * and gets TJ02 with the second name.
 */
const stops: List = () =>
  stations.map((row, i) => ({ ...row, BUREAU_CODE: 'TJ0' + ((i % 3) + 1), BUREAU_NAME: ['太原铁路局', '沈阳铁路局', '武汉铁路局'][i % 3] }))

/**
 * The price moves to GOODS_INPRICE and no longer appears as `price`. Code and name come after the
 * spread, so they win over columns of the same name.
 */
const article = ({ price, ...good }: Row) => ({ ...good, GOODS_INPRICE: price, code: good.PARTSNAME_CODE, name: good.PARTSNAME_NAME })
const catalogue: List = () => goods.map(article)
/** One column of the catalogue, each value once. */
const column =
  (name: keyof (typeof goods)[number]): List =>
  () =>
    [...new Set(goods.map(good => String(good[name])))].map(value => ({ code: value, name: value, [name]: value }))

/** Each port has its areas, and each area its places. */
const portAreas: List = () =>
  ports.flatMap(({ code, name: port }) =>
    ['A区', 'B区', '露天区'].map((name, i) => ({
      code: `${code}-${i + 1}`,
      name,
      WAREHOUSE_CODE: code,
      WAREHOUSE_NAME: port,
      WAREAREA_NAME: name,
    })),
  )
/**
 * Places are derived from the areas, so their codes nest: area X-2 has X-2-01 and X-2-02.
 * WAREPLACE_WREGION holds the area's code, by which a form can narrow the places to one area.
 */
const spots: List = () =>
  portAreas().flatMap(area =>
    ['01', '02'].map(number => ({
      code: `${area.code}-${number}`,
      name: `${area.name}${number}`,
      WAREHOUSE_CODE: area.WAREHOUSE_CODE,
      WAREPLACE_WREGION: area.code,
    })),
  )

/** Every company has two accounts; the pickers read the bank from the code and the account number from the name. */
export const banks: List = () =>
  company.all.flatMap(({ COMPANY_CODE, COMPANY_NAME }, i) =>
    ['临江商业银行', '澄州农村商业银行股份有限公司临江经济技术开发区支行'].map((bank, at) => ({
      code: bank,
      name: String(622200010000 + i * 10 + at),
      CODE: COMPANY_CODE,
      COMPANY_ACCOUNTS_NAME: COMPANY_NAME,
    })),
  )

const fees: List = () =>
  [
    'WL 运费 铁路运费',
    'WL 运费 公路运费',
    'WL 运费 水路运费',
    'WL 杂费 装卸费',
    'GK 港口费 港口作业费',
    'GK 港口费 堆存费',
    'GK 港口费 过磅费',
  ].map((fee, i) => {
    // The three words are separated by single spaces, so none of them may contain one. The second
    // decides the tax rate: 0.09 for 运费, 0.06 for the other classes.
    const [PR_FEEITEM_CTYPE, FEECLASS_NAME, name] = fee.split(' ')
    return {
      code: `F0${i + 1}`,
      name,
      FEEITEM_NAME: name,
      FEECLASS_NAME,
      PR_FEEITEM_CTYPE,
      GOODS_TAXRATE: FEECLASS_NAME === '运费' ? 0.09 : 0.06,
    }
  })
const works: List = () =>
  [
    '3 卸船入库 门机卸船',
    '3 装船出库 皮带装船',
    '3 汽运入库 铲车卸车',
    '3 汽运出库 铲车装车',
    '3 车船直取 皮带直取',
    '1 卸船入库 抓斗卸船',
  ].map((work, i) => {
    const [PR_UNLOAD_TYPE, CONTRACT_WORK_TYPE, name] = work.split(' ')
    return { code: `Z0${i + 1}`, name, PR_UNLOAD_TYPE, CONTRACT_WORK_TYPE }
  })
/**
 * SENDER_STATION_CODE ties both yards to their station, so that a filter on it leaves just these
 * two.
 */
const loadingPlaces: List = () =>
  stations.flatMap(({ code }) => ['一号货场', '二号货场'].map((name, i) => ({ code: `${code}-${i + 1}`, name, SENDER_STATION_CODE: code })))

const provinces: List = () => regions.map(({ AREA_CODE, AREA_NAME }) => ({ code: AREA_CODE, name: AREA_NAME, AREA_CODE, AREA_NAME }))
/**
 * The province's code is renamed to PARENT_CODE because the city has an AREA_CODE too; a filter on
 * PARENT_CODE gives the cities of one province.
 */
const cities: List = () =>
  regions.flatMap(({ AREA_CODE: PARENT_CODE, children }) =>
    children.map(({ AREA_CODE, AREA_NAME }) => ({ code: AREA_CODE, name: AREA_NAME, AREA_CODE, AREA_NAME, PARENT_CODE })),
  )

const orgs = choices('O01:临澄能源供应链有限公司 O02:临澄能源物流分公司 O03:临澄能源港务分公司')
const depts = choices('D01:业务一部 D02:业务二部 D03:综合部 D04:财务部')
/**
 * The dictionary is looked up on request and has to exist by then, since spreading an undefined
 * map would throw.
 */
const inquiryStates: List = () => rowsOf(dictionaries.get('trade/询价场次状态')!)

/**
 * The values are functions, so rows are built when a picker asks and show the data of that moment.
 * Several ids may share one function.
 */
const lists: Record<string, List> = {
  // Companies and people
  'CP-15BC-BA1D-3C464153': companies('GYS', 'KH', 'PT'),
  'CP-9709-FA47-D7C94092': companies('GYS'),
  'CP-F9CD-0463-604E4386': companies('GYS', 'KH'),
  'CP-58EF-1D42-0A344C7D': companies('GYS', 'KH'),
  'CP-67EF-0C5D-96C44DCC': () => companies('ZJF')().map(firm => ({ ...firm, BANK_CODE: 'B01' })),
  'CP-9BF8-EFE5-05F14B29': companies(),
  'CP-C25A-9CE9-C5204AFC': companies(),
  'CP-CBD5-56F3-0E57499D': companies('JGF'),
  'CP-EB5D-0E20-D20744B0': people,
  'CP-D01B-E82D-8F974380': people,
  'CP-3AA4-8850-3D0E448A': orgs,
  'CP-63AC-AB5F-24834BF1': orgs,
  'CP-E8B2-0A3D-71444B92': depts,
  'CP-D61C-F338-9910476D': depts,
  'CP-62A1-D56E-18B34CAF': banks,

  // Goods
  'CP-9D7D-1658-116F4F08': catalogue,
  'CP-E1E8-2DCC-D79A4321': catalogue,
  'CP-B179-AC92-CCAC466A': catalogue,
  'CP-F114-0D09-C6DE41A5': catalogue,
  'CP-8066-1AF1-BC8045F1': column('PARTSNAME_NAME'),
  'CP-C019-DB09-FCB84973': column('GOODS_MATERIAL'),
  'CP-61EA-D44C-CB934ECB': column('GOODS_SPEC'),
  'CP-4362-3A5A-77334783': column('PRODUCTAREA_NAME'),
  'CP-E198-0FDF-26FD4879': () => categories().map((name, i) => ({ code: `PT${i + 1}`, name, PNTREE_NAME: name })),
  'CP-3FEC-5219-7E2C4CE2': choices('1:散装 2:袋装 3:捆装 4:托盘'),

  // Places
  'CP-EECE-7DF0-B36A4F77': provinces,
  'CP-B399-3C4E-61CB4A1A': provinces,
  'CP-A985-DC54-1FE745E4': cities,
  'CP-D78A-8325-E6FC480C': cities,
  'CP-97DD-5823-54C94ADE': quays,
  'CP-BB14-1DC2-054042C9': quays,
  'CP-7841-00FA-175B43AA': quays,
  'CP-BE9B-8808-EE9C4EE2': quays,
  'CP-3A4F-73B3-105F4607': () => [...depots(), ...quays()],
  'CD-7964-9FD1-88648557': depots,
  'CP-3E0A-4799-25CD4E6A': stops,
  'CP-A90F-C814-D2D347F1': stops,
  'CP-E95C-385C-C2D64590': loadingPlaces,
  'CP-EDFF-6C91-9D644038': portAreas,
  'CP-F82C-2E48-6A644FDD': spots,

  // Port and transport
  'CP-1A78-DE6F-C7194F5B': choices('晋A10286 晋B33519 冀C70862 苏L52177 澄江18 临江66 海泰9'),
  'CP-0905-C884-307C404B': works,
  'CP-EA4C-3EA1-C77A4FA7': choices('GKHT00001 GKHT00002 GKHT00003 GKHT00004'),
  'CP-69BF-90BA-B1D2441E': fees,
  'CP-0255-BEB6-0C914C19': choices('运费 杂费 港口费'),

  // Risks and inquiries
  'CP-1288-607F-0B264C94': choices('1:价格风险 2:仓储风险 3:信用风险'),
  'CP-BCE5-73E4-DA2A435F': choices('1:价格跌幅超过警戒线 2:库存低于质押量 3:还款逾期 4:企业涉诉'),
  'CD-E277-A081-BC05F261': inquiryStates,
  'CD-BBA7-AAA8-42FA04FC': inquiryStates,
}

/**
 * The fixed id is just a default: a `compId` in the request takes precedence over it.
 */
const chosen =
  (fixed?: string): Operation =>
  ask => {
    const { systemId, compId = fixed, code = '', json = {} } = ask
    const caption = `${systems[systemId] ?? systemId}/${compId}`
    const words = dictionaries.get(caption)
    // With a `systemId` the options come from a dictionary, otherwise from the table above. An
    // unknown name leaves `rows` undefined and is refused, while a known but empty list passes and
    // gives an empty page.
    const rows: Row[] | undefined = systemId ? words && rowsOf(words) : lists[compId]?.()
    if (!rows) {
      console.warn(`Stand-in: no list ${systemId ? caption : compId}`)
      refuse(`没有名为“${compId}”的下拉列表`)
    }
    // Blank filters are dropped, and so are columns that no row has; otherwise a form that sends
    // an extra field would empty its picker. A value of 0 still counts as a filter.
    const narrowed = Object.entries(json).filter(([name, value]) => (value ?? '') !== '' && rows.some(row => name in row))
    // The search text may match the name or the code, and all remaining filters must hold. A cell
    // is split at its commas, so KH finds a row whose COMPANY_ASSESS_TYPE is `GYS,KH`; a row
    // without the column drops out.
    const found = rows.filter(
      row =>
        `${row.name} ${row.code}`.includes(String(code).trim()) &&
        narrowed.every(([name, value]) => String(row[name]).split(',').includes(String(value))),
    )
    // The request is spread last, so its own `pageSize` replaces the 20.
    return { page: paged({ pageSize: 20, ...ask }, found) }
  }

/**
 * `below` names the child list of each level, and the recursion uses up one name per level. With
 * `cityList` and `areaList`, provinces get the first, cities the second, and areas none.
 */
const tree = (level: Region[], ...below: string[]): Row[] =>
  level.map(({ AREA_NAME, AREA_CODE, children }) => {
    const [name, ...rest] = below
    // When no name is left, the spread adds nothing and the descent ends, even if the region has
    // children.
    return { AREA_NAME, AREA_CODE, ...(name && { [name]: tree(children, ...rest) }) }
  })

/**
 * Both area operations send the same regions, but one names the child lists by level and the other
 * calls them `children` throughout.
 */
export const selectLists: Area = open({
  'select/list.htm': chosen(),
  'zod/base/basic/company/getCompanyDropdown.htm': chosen('CP-CBD5-56F3-0E57499D'),
  'com.quorin.ec.market.portal.area': () => ({ areaList: tree(regions, 'cityList', 'areaList') }),
  'com.quorin.scf.client.mobile.common.area': () => put('data.list', tree(regions, 'children', 'children')),
})
