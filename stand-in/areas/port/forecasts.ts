/** The five kinds of forecast of work in a port. They are stored alike, but each has its own request and response format. */
import { total } from '../../figures'
import { list, put, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { BOOKKEEPING, companyName, kind, refuse, take, without, type Kind, type Row } from '../../records'
import { day, fields, number } from '../../seeds'
import { DESCRIPTION, stock, stockOf, vehicleOf } from './port-stock'

/**
 * What sets one kind of forecast apart from the others. `forecastKind` turns it into a stored
 * kind, which calls `seed` when a seed is made and `renamed` and `listed` when a row is shown.
 * Only `prefix` and `fromStock` are needed again later, when `saving` looks them up in `sorts`.
 */
interface Sort {
  /** What its fields begin with: FORECAST_DATE, FORECAST_DETAIL_ID. */
  prefix: string
  /**
   * Must differ for each kind, since `fileBus` finds the forecast by comparing it with
   * BILLTYPE_CODE. It also decides under which name the goods of a list row are sent.
   */
  type: string
  mark: string
  /** Its goods are stock lines, and each row sent says in `_OPT_TYPE_` what to do with it. */
  fromStock?: boolean
  /** The header of a seed. */
  seed: (i: number) => Row
  /** Header and first-vehicle fields that this kind returns under its own names. */
  renamed?: (header: Row, driver: Row) => Row
  /** Extra fields of a goods row in this kind's list. */
  listed?: (row: Row) => Row
}

/**
 * The remainders 1 and 3 are the places of the road vehicles in `vehicleOf`, so the type agrees
 * with the number only while that list keeps its order.
 */
const vehicle = (i: number) => ({
  TRUCK_NUMBER: vehicleOf(i),
  PR_TRUCK_TYPE: i % 5 === 1 || i % 5 === 3 ? '汽车' : '船舶',
  CCH_ID: `C${i}`,
  ...fields(i, 'DRIVER_NAME DRIVER_MOBILE'),
})

/**
 * Makes the stored kind and enters it in `sorts`. Every forecast must come from here, because
 * `saving` and `fileBus` know only the kinds found in that map.
 */
function forecastKind(name: string, { prefix, type, mark, fromStock, seed, renamed, listed }: Sort) {
  const forecast = kind(name, `${prefix}_BILLCODE`, 'shipper', {
    type,
    mark,
    seeds: 48,
    state: 'DATA_SUBMITSTATE',
    states: '0:未提交 1:已提交',
    steps: [
      [0, 'save', 'shipper', 0],
      [0, 'delete', 'shipper', null],
    ],
    // Seeds its goods from real stock lines of the same shipper, so `stock` must have such lines,
    // or `first` is undefined. An even seed has one goods row, and an odd one has a second if the
    // same warehouse holds another line.
    more: (i, { parties: { shipper }, [`${prefix}_BILLCODE`]: code }) => {
      // The limit of 200 leaves room for the goods below: at most 5 pieces of 28.125 each, which
      // is 140.625.
      const own = stock.all.filter(line => line.parties.shipper === shipper && line.GOODS_SUPPLYWEIGHT > 200)
      const first = own[i % own.length]!
      // The second line must lie in the warehouse of the first, because `requireStock` refuses
      // goods from any other when the forecast is saved again.
      const lines = [first, ...own.filter(line => line !== first && line.WAREHOUSE_CODE === first.WAREHOUSE_CODE).slice(0, i % 2)]
      // Kinds from stock keep the whole line, with the GOODS_CODEBILL by which `requireStock`
      // finds it again; the others keep only the description. The weight follows from the line's
      // weight per piece: 4 pieces of 24.125 give 96.5.
      const goodsRow = (line: Row, at: number) => ({
        ...(fromStock
          ? { ...without(`MID ${BOOKKEEPING}`, line), [`${prefix}_DETAIL_MODE`]: '现货物资' }
          : take(`${DESCRIPTION} GOODS_CONTRACTSTR2 GOODS_PROPERTY2`, line)),
        [`${prefix}_DETAIL_ID`]: `${code}-${at + 1}`,
        [`${prefix}_BILLCODE`]: code,
        DATAS_CARNUM: vehicleOf(i),
        GOODS_NUM: 4 + at,
        GOODS_WEIGHT: ((4 + at) * line.GOODS_WEIGHT) / line.GOODS_NUM,
      })
      // Order matters here: `seed` comes after the common fields so that a kind can replace them,
      // and the submit state comes last so that no kind can. Seeds 4, 9, 14 and so on are
      // submitted.
      return {
        [`${prefix}_DATE`]: `${day(-i)} 08:30:00`,
        [`${prefix}_OTHERCODE`]: number('YS', i),
        ...fields(i, `${prefix}_REMARK PR_COMPANY_PHONE`),
        ...take('WAREHOUSE_CODE WAREHOUSE_NAME', first),
        PR_PARTSNAME_NAME: first.PARTSNAME_NAME,
        ...fields(i, 'OPERATOR_NAME'),
        COMPANY_CODE: shipper,
        COMPANY_NAME: companyName(shipper),
        DATAS_BALCORP: shipper,
        DATAS_BALCORPNAME: companyName(shipper),
        DD_TYPE_SETTLEMENT: '月结',
        PR_CONTRACT_NO: 'GKHT00001',
        PR_CONTAINER_FLAG: '否',
        PR_ADDITIONAL_PROCESS: i % 3 === 2 ? '' : '1,5',
        detailList: lines.map(goodsRow),
        jzxList: [],
        cchList: [vehicle(i)],
        files: i % 2 ? [] : [attachment(`sample/作业委托书${i + 1}.pdf`)],
        // Most seeds are not submitted yet.
        ...seed(i),
        DATA_SUBMITSTATE: i % 5 === 4 ? 1 : 0,
      }
    },
    // A forecast stores its own company names and choice labels, which override those that `show` adds.
    shown: ({ detailList, cchList, files, ...kept }) => {
      // The goods, vehicles and files were taken out above, so the header holds plain fields and
      // `jzxList`, which is blanked below.
      const header = without(BOOKKEEPING, kept)
      const submitted = header.DATA_SUBMITSTATE
      // A forecast without vehicles gets an empty driver, so the fields read from it are undefined
      // instead of failing.
      const [driver = {}] = cchList
      // The empty company fields come first and give way to any that the header holds. Weights and
      // pieces are summed from the goods each time, so they can't drift from the rows. The raw
      // lists are set to undefined, which is why `told` takes them from the stored row.
      // VALIDITY_DATE is compared as text: with its time added it sorts after the bare day, so a
      // forecast that ends today still counts as valid.
      return {
        COMPANY_NAME: '',
        COMPANY_CODE: '',
        DATAS_BALCORPNAME: '',
        DATAS_BALCORP: '',
        ...header,
        ORG_NAME: '临澄能源港务分公司',
        ORG_CODE: header.ORG_CODE,
        PUSH_STATE: submitted,
        DATA_AUDITSTR: submitted ? '审核通过' : '未审核',
        DATA_OPTSTATESTR: submitted ? '执行中' : '未执行',
        FILE_NUM: files.length,
        IS_FILESTR: files.length ? '有' : '无',
        ...(header.VALIDITY_DATE && { DATA_VALID_STATESTR: header.VALIDITY_DATE >= day() ? '有效' : '已过期' }),
        GOODS_NUM: total(detailList, 'GOODS_NUM'),
        GOODS_WEIGHT: total(detailList, 'GOODS_WEIGHT'),
        PARTSNAME_NAME: detailList[0]?.PARTSNAME_NAME,
        DATAS_CARNUM: driver.TRUCK_NUMBER,
        ...take('DRIVER_NAME DRIVER_MOBILE DRIVER_IDCARD', driver),
        ...renamed?.(header, driver),
        files: undefined,
        jzxList: undefined,
        cchList: undefined,
        detailList: undefined,
        // Only the list of dispersals returns the goods as `detailList`; the others use `callBack`.
        [type === 'BT1022' ? 'detailList' : 'callBack']: detailList.map((row: Row) => ({ ...row, ...listed?.(row) })),
      }
    },
  })
  sorts.set(forecast, { prefix, fromStock })
  return forecast
}
/**
 * Must stand above the first call of `forecastKind`, which writes to it while the module loads.
 */
const sorts = new Map<Kind, Pick<Sort, 'prefix' | 'fromStock'>>()
/**
 * Without a name, the last part of the path serves: `sample/a.pdf` is named `a.pdf`.
 */
const attachment = (FILE_PATH: string, FILE_NAME = FILE_PATH.split('/').pop()) => ({ FILE_NAME, FILE_PATH })

const byShip = { DD_TYPE_TRANSPORT: '水路运输' }
/**
 * Each seed ends a day earlier than the one before. Seed 0 has 30 days left, seed 30 ends today,
 * and those from 31 on have expired.
 */
const validFor = (i: number) => ({ VALIDITY_DATE: `${day(30 - i)} 00:00:00`, SBILL_BILLCODE: number('TD', i) })

const receiving = forecastKind('收货预报', {
  prefix: 'FORECAST',
  type: 'BT1018',
  mark: 'SH',
  // Seeds 0 to 2 arrive in the days to come, seed 3 today and the rest in the past.
  seed: i => ({
    ...byShip,
    PR_CONTRACT_WORK_TYPE: '卸船入库',
    PR_WORK_TYPE: '抓斗卸船',
    PR_UNLOAD_TYPE: '1',
    PR_UNLOAD_TYPESTR: '卸货',
    PR_ENTER_TYPE: '1',
    PR_ENTER_TYPESTR: '采购入库',
    FORECAST_ARRIVEDATE: `${day(3 - i)} 00:00:00`,
    DATAS_TRANSCORP: 'carrier3',
    DATAS_TRANSCORPNAME: '海泰航运有限公司',
  }),
})
const direct = forecastKind('直取预报', {
  prefix: 'RECEIVING',
  type: 'BT1019',
  mark: 'ZQ',
  seed: () => ({
    ...byShip,
    PR_CONTRACT_WORK_TYPE: '车船直取',
    PR_WORK_TYPE: '皮带直取',
    PR_UNLOAD_TYPE: 3,
    PR_UNLOAD_TYPESTR: '直取',
    PR_ENTER_TYPE: '2',
    PR_ENTER_TYPESTR: '车船直取',
    RECEIVING_TYPESTR: '直取',
  }),
})
const dispersal = forecastKind('疏港预报', {
  prefix: 'OFORECAST',
  type: 'BT1022',
  mark: 'SG',
  fromStock: true,
  // EFFECTIVE_DATE is the seed's own day, so with `validFor` each seed covers 30 days: seed 10
  // runs from 10 days ago to 20 days ahead.
  seed: i => ({
    ...byShip,
    ...validFor(i),
    PR_CONTRACT_WORK_TYPE: '装船出库',
    PR_WORK_TYPE: '皮带装船',
    PR_UNLOAD_TYPE: '0',
    PR_UNLOAD_TYPESTR: '装货',
    OFORECAST_TYPE: '现货发货',
    OFORECAST_TYPE_NAME: '现货发货',
    PR_OUT_TYPE: '1',
    PR_OUT_TYPESTR: '销售出库',
    EFFECTIVE_DATE: `${day(-i)} 00:00:00`,
    DATA_TIMESTAMP: `${day(-i)} 08:31:12`,
  }),
  // The driver is that of the first vehicle, so a dispersal with several vehicles shows only one
  // here.
  renamed: (header, driver) => ({
    REMARK: header.OFORECAST_REMARK,
    DATAS_ACCEPTCORPNAME: header.COMPANY_NAME,
    DD_TYPE_DESTINATION: driver.PR_ARRIVAL_STATION,
    DATAS_DRIVER: driver.DRIVER_NAME,
    DATAS_IDENTITYNUM: driver.DRIVER_IDCARD,
    DATAS_DRIVERPHONE: driver.DRIVER_MOBILE,
  }),
  listed: row => ({ GOODS_PROPERTY5: row.GOODS_CONTRACT }),
})
const inPort = forecastKind('港内预报', {
  prefix: 'MFORECAST',
  type: 'PT1010',
  mark: 'GN',
  fromStock: true,
  seed: () => ({ PR_WORK_TYPE: '倒垛', PR_WORK_TYPECODE: '4', PR_GOODS_COMPANY_CODE: 'rival', PR_GOODS_COMPANY_NAME: '海泰能源有限公司' }),
  renamed: header => ({ MFORECAST_TYPESTR: '港内作业', DD_TYPE_CRAFT: header.PR_WORK_TYPE }),
  // These only repeat or add to the goods for display; the stored rows stay as they are.
  listed: row => ({
    MFORECAST_DETAIL_CLASSSTR: '基料',
    GOODS_BINDERSNUM: row.GOODS_NUM,
    GOODS_BINDERSWEIGHT: row.GOODS_WEIGHT,
    MFORECAST_DETAIL_REMARK: row.MTASK_DETAIL_REMARK,
  }),
})
const transfer = forecastKind('过户预报', {
  prefix: 'TFORECAST',
  type: 'BT1069',
  mark: 'GF',
  fromStock: true,
  seed: i => ({ ...validFor(i), TRANSFER_CODE: 'rival', TRANSFER_NAME: '海泰能源有限公司' }),
})

/** A row with `_OPT_TYPE_` "3" is deleted, one with "1" added, and an existing one replaced. An existing row that is not sent is kept. */
function merged(held: Row[], sent: Row[], id: string) {
  // A sent row takes the place of the held one as a whole, so fields it leaves out are lost. New
  // rows without an id match nothing, since held rows have one.
  const now = held.map(row => sent.find(({ [id]: known }) => known === row[id]) ?? row)
  // With A and B held, sending B as "3" and C as "1" leaves A and C. A sent row that is neither
  // held nor marked "1" is dropped.
  return [...now.filter(row => row._OPT_TYPE_ !== '3'), ...sent.filter(row => row._OPT_TYPE_ === '1')]
}

function requireStock(rows: Row[], { WAREHOUSE_CODE }: Row, me: User) {
  // These are the caller's own lines, so a code of another company is refused in the same words as
  // an unknown one.
  const lines = stockOf(me)
  for (const { GOODS_CODEBILL: code } of rows) {
    const line = lines.find(({ GOODS_CODEBILL }) => GOODS_CODEBILL === code) ?? refuse('库存不存在或不属于本企业')
    // The warehouse is that of the stored header, not one named in the goods row.
    if (line.WAREHOUSE_CODE !== WAREHOUSE_CODE) refuse(`${line.PARTSNAME_NAME}不在所选仓库`)
    // Rows of the same line are weighed together. Two rows of 60 against a free weight of 100
    // would each pass alone, but their 120 is refused.
    const taken = rows.filter(row => row.GOODS_CODEBILL === code)
    if (total(taken, 'GOODS_WEIGHT') > line.GOODS_SUPPLYWEIGHT) refuse(`${line.PARTSNAME_NAME}的重量超出可供重量`)
  }
}

/**
 * Takes the lists apart from the header, saves the header, then works out the lists against the
 * stored row. The goods are checked after merging, so rows kept from before count too.
 */
const saving =
  (forecast: Kind): Operation =>
  ({ detailList = [], jzxList = [], cchList = [], delList = [], delCchList, ...sent }, me) => {
    const header = without('fjgyList', sent)
    // Present for any kind made by `forecastKind`; another kind would fail here.
    const { prefix, fromStock } = sorts.get(forecast)!
    // A missing or empty date passes. Only the form is checked: the time is required, its seconds
    // are not.
    for (const date of [header[`${prefix}_DATE`], header.VALIDITY_DATE].filter(Boolean))
      if (!/^\d{4}-\d\d-\d\d \d\d:\d\d(:\d\d)?$/.test(date)) refuse(`日期格式不正确：${date}`)
    // A header that names a forecast goes through its `save` step, which is open only in state 0.
    // A new one gets empty lists at once, because `merged` reads them below and `fileBus` pushes
    // to `files`.
    const row = forecast.named(header)
      ? forecast.do('save', forecast.one(header, me), me, header)
      : Object.assign(forecast.add(header, me), { OPERATOR_NAME: me.name, detailList: [], cchList: [], files: [] })

    const id = `${prefix}_DETAIL_ID`
    // Kinds from stock send changes, with deleted rows in `delList`; the others send the full
    // list, which replaces the old one.
    const goods = fromStock ? merged(row.detailList, [...detailList, ...delList], id) : detailList
    // Comes after merging, so deleting the last goods row is refused as well.
    if (!goods.length) refuse('明细不能为空')
    if (fromStock) requireStock(goods, row, me)
    // The presence of `delCchList`, even when empty, says that vehicles come as changes. Without
    // it `cchList` is the whole list, and leaving it out clears the vehicles.
    const vehicles = delCchList ? merged(row.cchList, [...cchList, ...delCchList], 'CCH_ID') : cchList
    // Runs after `merged`, which still needs `_OPT_TYPE_`. A row keeps the id it has; otherwise
    // one is made from number, version and position, as in 7-2-1 for the second row. Each row also
    // gets the forecast's own key.
    const numbered = (rows: Row[], key: string) =>
      rows.map((each, at) => ({
        ...without('_OPT_TYPE_ name code isSelect', each),
        [key]: each[key] ?? `${row.MID}-${row.version}-${at}`,
        ...take(forecast.key, row),
      }))
    Object.assign(row, { detailList: numbered(goods, id), jzxList: numbered(jzxList, 'JZX_ID'), cchList: numbered(vehicles, 'CCH_ID') })
  }

/** One forecast: its header, and its three lists beside it. */
const told =
  (forecast: Kind, answer: (header: Row, lists: Row) => Row): Operation =>
  (ask, me) => {
    // The header comes from `show`, but the lists come from the stored row, because showing blanks
    // them.
    const row = forecast.read(ask, me)
    const header = without('callBack detailList', forecast.show(row, me))
    return put('data', answer(header, take('detailList jzxList cchList', row)))
  }
const inFourParts = (inputForm: Row, lists: Row) => ({ inputForm, ...lists })

/** To delete a row that is none of its own changes nothing, and is no failure. */
const fileBus: Operation = (ask, me) => {
  // One operation serves the files of all the forecasts, so the bill type in the request picks the
  // kind.
  const forecast = [...sorts.keys()].find(({ is }) => is.type === ask.BILLTYPE_CODE) ?? refuse('单据类型不存在')
  const row = forecast.one({ BILLCODE: ask.BILLCODE }, me)
  if (ask.bus_type === 'queryList') return { data: row.files }
  // Needs a path; the name may be left out, and is then taken from the path. `void` keeps the new
  // length of the array out of the answer.
  if (ask.bus_type === 'save') return void row.files.push(attachment(ask.fileFullPath ?? refuse('文件不存在'), ask.fileOrgName))
  row.files = row.files.filter((file: Row) => file.FILE_PATH !== ask.FILE_PATH)
}

/** Some lists send back the whole row, of which only the number counts. */
const deleting =
  (forecast: Kind): Operation =>
  (ask, me) =>
    void forecast.do('delete', forecast.one(take(forecast.key, ask), me), me)

/**
 * Requests are matched by these names, so their spelling must stay, even where the same kind is
 * `mforecast` in one and `mforcast` in another. The place of the list in the answer also differs:
 * `data.page` for the first two kinds, `data.data` for the rest.
 */
export const forecasts: Area = {
  'com.quorin.zod.wmsxtclient.app.port.portGathering.list': list('data.page', receiving),
  'com.quorin.zod.wmsxtclient.app.port.portGathering.info': told(receiving, inFourParts),
  'com.quorin.zod.wmsxtclient.app.port.portGathering.edit': saving(receiving),
  'com.quorin.zod.wmsxtclient.app.port.portGathering.del': deleting(receiving),

  'com.quorin.zod.wmsxtclient.app.port.portReceiving.getList': list('data.page', direct),
  'com.quorin.zod.wmsxtclient.app.port.portReceiving.getDetail': told(direct, inFourParts),
  'com.quorin.zod.wmsxtclient.app.port.portReceiving.edit': saving(direct),
  'com.quorin.zod.wmsxtclient.app.port.portReceiving.del': deleting(direct),

  'com.quorin.zod.wmsxtclient.app.port.oforecast.queryList': list('data.data', dispersal),
  'com.quorin.zod.wmsxtclient.app.port.oforecast.info': told(dispersal, inFourParts),
  'com.quorin.zod.wmsxtclient.app.port.oforecast.edit': saving(dispersal),
  'com.quorin.zod.wmsxtclient.app.port.oforecast.del': deleting(dispersal),

  'com.quorin.zod.wmsxtclient.app.mforecast.queryList': list('data.data', inPort),
  'com.quorin.zod.wmsxtclient.app.mforecast.queryInfo': told(inPort, (header, { detailList, cchList }) => ({
    data: [header],
    detailList,
    driverList: cchList,
  })),
  'com.quorin.zod.wmsxtclient.app.mforcast.edit': saving(inPort),
  'com.quorin.zod.wmsxtclient.app.mforcast.delete': deleting(inPort),

  'com.quorin.zod.wmsxtclient.app.port.tforecast.queryList': list('data.data', transfer),
  'com.quorin.zod.wmsxtclient.app.port.tforecast.queryInfo': told(transfer, (header, { detailList }) => ({
    data: { ...header, detailList },
  })),
  'com.quorin.zod.wmsxtclient.app.port.tforecast.edit': saving(transfer),
  'com.quorin.zod.wmsxtclient.app.port.tforecast.del': deleting(transfer),

  'com.quorin.zod.wmsxtclient.app.port.tforecast.queryValidityDate': () => ({ data: { VALIDITY_DATE: day(30) } }),
  'com.quorin.zod.wmsxtclient.app.port.tforecast.fileBus': fileBus,
}
