/** The ports where goods change their means of transport. */
import { comps } from '@/protocol/lists'
import { pick, type Line, type Row } from '@/ui'

/** Each field of a transit port, and the column of the port list that fills it. The portal sends no town. */
const PORTAL_FIELDS = {
  PORT_CODE: 'code',
  PORT_NAME: 'name',
  PORT_ADDRESS: 'SHIPPORT_ADDRSTR',
  PORT_PROVINCE_CODE: 'AREA_PROVINCE_CODE',
  PORT_PROVINCE: 'AREA_PROVINCE',
  PORT_CITY_CODE: 'AREA_CITY_CODE',
  PORT_CITY: 'AREA_CITY',
  PORT_COUNTY_CODE: 'AREA_JURISDICTION_CODE',
  PORT_COUNTY: 'AREA_JURISDICTION',
}
const FIELDS = { ...PORTAL_FIELDS, PORT_TOWN: 'PR_AREA_STREET', PORT_TOWN_CODE: 'PR_AREA_STREET_CODE' }

const copied = (fields: Record<string, string>, port: Row, missing?: string): Row =>
  Object.fromEntries(Object.entries(fields).map(([field, column]) => [field, port[column] ?? missing]))

/** Turns a port from the port list into a register's transit port row; without a port, returns a blank row. */
export const transitPort = (port: Row = {}) => copied(FIELDS, port, '')

/** The portal's PORT_LIST for the chosen codes, in their order. A code that the list doesn't hold is skipped. */
export const portalTransitPorts = (codes: unknown[], ports: Row[]) =>
  codes.flatMap(code => ports.find(port => String(port.code) === String(code)) ?? []).map(port => copied(PORTAL_FIELDS, port))

const portField = pick('港口名称', ['PORT_NAME', 'PORT_CODE'], comps.dispatchPort, {
  then: (row, port) => Object.assign(row, transitPort(port ?? undefined)),
})
const levels = Object.entries({ 省: 'PORT_PROVINCE', 市: 'PORT_CITY', 县: 'PORT_COUNTY', 镇: 'PORT_TOWN' })
const regionLines = (prefix = '') => levels.map(([level, value]): Line => ({ label: prefix + level, value }))

/** Where a port lies, as an order's detail shows it under the port's name. */
export const transitPortPlace: Line[] = [...regionLines(), { label: '详细地址', value: 'PORT_ADDRESS' }]

/** The lines of one row in each register's form. */
export const transitPortLines = {
  order: [portField, ...transitPortPlace],
  comparison: [portField, ...regionLines('港口行政区_')],
  source: [portField, ...regionLines('港口行政区_'), { label: '港口详细地址', value: 'PORT_ADDRESS' }],
}
