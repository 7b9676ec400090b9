/*
 * Takes the search part out of the addresses built for the two maps. A ship's is compared as
 * encoded text, a lorry's is decoded into its JSON again.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { shipTrack, truckTrack } from './tracks'

vi.mock('@/session/text', () => ({ sessionText: () => 'KEY=u@t' }))
// END_TIME is written in UTC: 08:00 on 1 May in Shanghai plus 48 hours is 00:00 UTC on 3 May.
// Another zone would give another text.
beforeAll(() => {
  process.env.TZ = 'Asia/Shanghai'
})

const search = (address: string) => address.split('?search=')[1]!

test.each([
  [{ CONSIGN_ADATE: '2023-5-1 08:00:00' }, '412=2023-5-1'],
  [{ CONSIGN_ADATE: '2023-05-01 08:00:00', UNLOAD_ADATE: '2023-05-04 10:00:00' }, '412=2023-05-01=2023-05-04'],
  [{ UNLOAD_ADATE: '2023-05-04 10:00:00' }, '412'],
  [{ DATAS_SHIPMMSINUM: '4&1=2', CONSIGN_ADATE: '2023-5-1' }, '4%261%3D2=2023-5-1'],
])('a ship is found by its number and its days: %o', (voyage, text) => {
  // The voyage is spread last, so the fourth row's number replaces 412.
  expect(search(shipTrack({ DATAS_SHIPMMSINUM: 412, ...voyage }))).toBe(text)
})

test('a lorry is found by its plate, from its departure on', () => {
  const lorry = { WAYBILL_BILLCODE: 'YD1', DATAS_CARNUM: '晋A10001', CARNUM_COLOR: '黄绿色', CONSIGN_ADATE: '2023-05-01 08:00:00' }
  const [root, { data }, session] = JSON.parse(decodeURIComponent(search(truckTrack(lorry))))
  expect(root.url).toMatch(/[^/]$/)
  expect(session).toBe('KEY=u@t')
  expect(data).toBe(
    '{"id":"YD1","CAR_NUMBER":"晋A10001","CAR_PLATE_COLOR":3,"START_TIME":"2023-05-01 08:00:00","END_TIME":"2023-05-03 00:00:00"}',
  )
})

test('an unknown colour and a missing departure leave a search that the map can read', () => {
  const [, { data }] = JSON.parse(decodeURIComponent(search(truckTrack({ DATAS_CARNUM: '晋A10001', CARNUM_COLOR: '白色' }))))
  // JSON.stringify drops undefined values, so the bill, the start and the end that can't be
  // computed are absent rather than null.
  expect(JSON.parse(data)).toEqual({ CAR_NUMBER: '晋A10001', CAR_PLATE_COLOR: '' })
})
