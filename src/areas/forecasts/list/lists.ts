/** How the forecasts of each kind are asked for, filtered and deleted. */
import { comps } from '@/protocol/lists'
import { dates, partOf, pick, text, type Choices, type ListRules, type Operation, type Row } from '@/ui'
import { mForecast, oforecast, portGathering, portReceiving, transferForecastList } from '../api'
import { kinds, type KindName } from '../kinds'

/**
 * Adds to the shared list rules what deletion needs: the operation, and the parameters it is
 * called with.
 */
interface ForecastList extends ListRules {
  title: string
  remove: Operation
  /** The parameters of the delete request; by default, the forecast's number. */
  naming?: (forecast: Row) => Row
}

/**
 * The source of choices is a parameter because the kinds differ: direct and transfer each have
 * their own, and the other three share `comps.warehose`.
 */
const warehouse = (from: Choices) => pick('仓库', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], from)
const vehicle = pick('车船号', 'DATAS_CARNUM', comps.datasCarnum)
/**
 * Gives the two query keys of a date range. 'FORECAST_DATE' becomes `_FORECAST_DATE_DATE_START_`
 * and `_FORECAST_DATE_DATE_END_`; DATE stands twice because the field's name already ends in it.
 */
const endsOf = (date: string) => [`_${date}_DATE_START_`, `_${date}_DATE_END_`]

/**
 * `highlightOn` names query keys: the ends of the date range and, for direct and transfer, bill
 * numbers too. In-port names none. When a date filter is moved to another field, the argument of
 * `endsOf` has to follow.
 */
export const lists: Record<KindName, ForecastList> = {
  receiving: {
    title: '集港作业预报',
    ask: portGathering.queryList,
    query: partOf('FORECAST_BILLCODE', 'DATAS_CARNUM'),
    filters: [dates('日期', 'FORECAST_DATE'), warehouse(comps.warehose), vehicle],
    sendLabels: true,
    highlightOn: endsOf('FORECAST_DATE'),
    remove: portGathering.portGatheringDel,
  },
  direct: {
    title: '直取作业预报',
    ask: portReceiving.getList,
    query: { _EX_DELIVERY_DATE_DATE_START_: '', _EX_DELIVERY_DATE_DATE_END_: '', ...partOf('RECEIVING_BILLCODE'), PUSH_STATE: 0 },
    filters: [dates('日期', 'RECEIVING_DATE'), warehouse(comps.warehouseList), vehicle],
    highlightOn: [...endsOf('RECEIVING_DATE'), 'RECEIVING_BILLCODE'],
    remove: portReceiving.receivingDel,
    // The delete request gets the whole forecast as the list holds it, not just its number.
    naming: forecast => forecast,
  },
  dispersal: {
    title: '疏港作业预报',
    ask: oforecast.queryList,
    query: partOf('OFORECAST_BILLCODE', 'DATAS_CARNUM'),
    filters: [dates('日期', 'OFORECAST_DATE'), warehouse(comps.warehose), vehicle],
    sendLabels: true,
    highlightOn: endsOf('OFORECAST_DATE'),
    remove: oforecast.del,
  },
  inPort: {
    title: '港内作业预报',
    ask: mForecast.queryList,
    query: partOf('MFORECAST_BILLCODE'),
    filters: [dates('日期', 'MFORECAST_DATE'), warehouse(comps.warehose)],
    sendLabels: true,
    remove: mForecast.del,
  },
  transfer: {
    title: '过户预报',
    ask: transferForecastList.queryList,
    query: { ...partOf('TFORECAST_BILLCODE', 'SBILL_BILLCODE'), PUSH_STATE: 0 },
    filters: [
      dates('日期', 'TFORECAST_DATE'),
      warehouse(comps.warehouseNoWorkOrg),
      pick('新货主', ['TRANSFER_NAME', 'TRANSFER_CODE'], comps.getCompanyHzList),
      text('单据号', 'TFORECAST_BILLCODE'),
      text('提单号', 'SBILL_BILLCODE'),
    ],
    highlightOn: [...endsOf('TFORECAST_DATE'), 'TFORECAST_BILLCODE', 'SBILL_BILLCODE'],
    remove: transferForecastList.del,
    // Sends the bill type along with the number. `||` also replaces an empty type, so a forecast
    // whose `BILLTYPE_CODE` is '' is deleted with 'BT1069'.
    naming: ({ TFORECAST_BILLCODE, BILLTYPE_CODE }) => ({ TFORECAST_BILLCODE, BILLTYPE_CODE: BILLTYPE_CODE || kinds.transfer.type }),
  },
}
