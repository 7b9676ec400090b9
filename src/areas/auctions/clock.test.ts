import { expect, test } from 'vitest'
import { serverClock } from './clock'

test('the server’s time, whatever the phone’s clock says', () => {
  let phone = 5_000_000
  const clock = serverClock(() => phone)
  /** The server's time in seconds, whole as it writes it, and how long its answer takes. */
  const hear = (time: number, travels = 0) => {
    phone += travels
    clock.hear(Math.floor(time) * 1000)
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
  // The user sets the phone's clock forward, then back.
  phone += 60_000
  hear(3705)
  expect(seconds()).toBe(3705)
  phone -= 60_000
  hear(3706)
  expect(seconds()).toBe(3706)
})
