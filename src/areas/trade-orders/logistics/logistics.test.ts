/*
 * Checks the pure functions behind the logistics screens with small hand-made rows: how nodes and
 * legs get their order and share, when a region may be shown, and which milestones a waybill state
 * has reached.
 */
import { expect, test } from 'vitest'
import { journeyOf, legsOf, nodesOf, waybillLines } from './logistics'

test("the server's last node is the whole order and comes first", () => {
  const sent = [
    { ORG_LOGC_CODE: 'A', percent: '100%' },
    { ORG_LOGC_CODE: 'B' },
    { ORG_LOGC_CODE: 'Z', percent: '10%', sumpercent: '66.75%' },
  ]
  // The whole order takes sumpercent before percent, hence 0.6675 and not 0.1; node B has no
  // percent and gets 0.
  expect(nodesOf(sent)).toEqual([
    { text: '总订单', share: 0.6675, code: '' },
    { text: '发货节点1', share: 1, code: 'A' },
    { text: '发货节点2', share: 0, code: 'B' },
  ])
  expect(nodesOf(undefined)).toEqual([])
  expect(legsOf([{ DD_TYPE_TRANSPORT: '港口', WAYBILL_CODE: 'W', percent: '40%' }])).toMatchObject([
    { text: '港口作业', share: 0.4, code: 'W' },
  ])
})

test("a waybill's region is shown only if all deliveries of the order share it", () => {
  // Only the city of destination varies, so the region of departure stays common to all
  // deliveries.
  const to = (DESTINAREA_CITY: string) => ({ STARTAREA_PROVINCE: '山西省', STARTAREA_CITY: '大同市', DESTINAREA_CITY })
  // Keeps just the lines that have both a condition and a computed value, which are the two region
  // lines.
  const regions = (...deliveries: object[]) =>
    waybillLines({}, deliveries).flatMap(({ value, when }) => (when?.({}) && typeof value === 'function' ? value({}) : []))
  expect(regions(to('唐山市'), to('唐山市'))).toEqual(['山西省大同市', '唐山市'])
  expect(regions(to('唐山市'), to('宁波市'))).toEqual(['山西省大同市'])
  expect(regions()).toEqual([])
})

test.each([
  [3, '已发运'],
  [5, '已发运 sent 运输中 已到达'],
  ['11', '已发运 sent 运输中 已到达 已卸货 unloaded'],
  [12, ''],
  [undefined, ''],
])('a waybill in state %s has passed: %s', (WAYBILL_STATE, passed) => {
  // Both times are present in every case, so a missing one in the result was held back because of
  // the state.
  const journey = journeyOf({ WAYBILL_STATE, WAYBILL_DATE: 'sent', UNLOAD_ADATE: 'unloaded' })
  const said = journey.filter(node => node.done).flatMap(({ text, time }) => [text, time])
  expect(said.filter(Boolean).join(' ')).toBe(passed)
  expect(journey.filter(node => !node.done && node.time)).toEqual([])
})
