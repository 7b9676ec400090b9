import { expect, test } from 'vitest'
import { serverClock } from './clock'

test('the server’s time, whatever the phone’s clock says', () => {
  let phone = 5_000_000
  const clock = serverClock(() => phone)
  /** `time` is the server's time in seconds, which it truncates; `travels` is the response's delay in milliseconds. */
  const hear = (time: number, travels = 0) => {
    const asked = phone
    phone += travels
    clock.hear(Math.floor(time) * 1000, asked)
  }
  const seconds = () => clock.now() / 1000

  hear(100.8)
  phone += 1100
  hear(101.9)
  expect(seconds()).toBeCloseTo(101.1)
  phone += 400
  hear(102.3, 200)
  expect(seconds()).toBeCloseTo(102)
  // A slow answer doesn't hold the clock up, and a phone that slept is right before it has asked again.
  hear(102.5, 3000)
  expect(seconds()).toBeCloseTo(105)
  phone += 3_600_000
  expect(seconds()).toBeCloseTo(3705)
  // The phone's clock is set far forward, then slightly forward, then back.
  for (const [by, time] of [
    [60_000, 3705],
    [4000, 3706],
    [-64_000, 3707],
  ] as const) {
    phone += by
    hear(time)
    expect(seconds()).toBe(time)
  }
})
