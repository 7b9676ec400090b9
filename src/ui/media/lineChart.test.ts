/*
 * Checks the axis marks for wide, negative, fractional, single and missing values, then takes one
 * row of raw values through toNumber, runs and smooth.
 */
import { expect, test } from 'vitest'
import { marks, runs, smooth, toNumber, type Point } from './lineChart'

test.each([
  [
    [715.5, 784],
    [700, 720, 740, 760, 780, 800],
  ],
  [
    [-3, 9],
    [-5, 0, 5, 10],
  ],
  [
    [0.11, 0.32],
    [0.1, 0.2, 0.3, 0.4],
  ],
  [[500], [400, 600]],
  [[0], [0, 0.5]],
  [[], [0, 1]],
])('round numbers around %j', (values, found) => expect(marks(values)).toEqual(found))

test('a gap parts the line, and the curve stays between its points', () => {
  const points = ['5', null, 1, 1, 9, ''].map((value, x) => (toNumber(value) === undefined ? undefined : ([x, toNumber(value)!] as Point)))
  expect(runs(points)).toEqual([
    [[0, 5]],
    [
      [2, 1],
      [3, 1],
      [4, 9],
    ],
  ])
  // Every second number is a y, control points included. A Bézier curve stays within the hull of
  // its control points, so their extremes bound it.
  const heights = smooth(runs(points)[1]!)
    .split(/[MC ]/)
    .filter(Boolean)
    .map(Number)
    .filter((_, i) => i % 2)
  expect([Math.min(...heights), Math.max(...heights)]).toEqual([1, 9])
  expect(smooth([[0, 5]])).toBe('M0 5')
})
