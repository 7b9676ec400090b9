/** The five forecasts by which a customer announces work to a port, and what their list and their form both know of each. */
import type { Row } from '@/ui'

const AT = '/pages/apps/portOperations/businessManagement/'

/** `number` is the field of the bill's number, `type` the bill type, and `edit` the `type` query parameter that opens a saved one. */
export const kinds = {
  receiving: {
    number: 'FORECAST_BILLCODE',
    type: 'BT1018',
    list: `${AT}portGatheringList`,
    form: `${AT}portGatheringDetail`,
    edit: 'edite',
  },
  direct: {
    number: 'RECEIVING_BILLCODE',
    type: 'BT1019',
    list: `${AT}directOperationList`,
    form: `${AT}directOperationDetail`,
    edit: 'edite',
  },
  dispersal: {
    number: 'OFORECAST_BILLCODE',
    type: 'BT1022',
    list: `${AT}portClearanceList`,
    form: `${AT}portClearanceDetail`,
    edit: 'edite',
  },
  inPort: { number: 'MFORECAST_BILLCODE', type: 'PT1010', list: `${AT}portOperationlist`, form: `${AT}portOperationDetail`, edit: 'edit' },
  transfer: {
    number: 'TFORECAST_BILLCODE',
    type: 'BT1069',
    list: `${AT}transferForecastList`,
    form: `${AT}transferForecastDetail`,
    edit: 'edite',
  },
} as const

export type KindName = keyof typeof kinds

/** Identifies a forecast in attachment requests. */
export const billOf = (kind: KindName, forecast: Row) => ({ BILLCODE: forecast[kinds[kind].number], BILLTYPE_CODE: kinds[kind].type })
