/*
 * Checks that absent codes match nothing, not even each other, while a number equals its text.
 */
import { expect, test } from 'vitest'
import { isSameParty } from './codes'

test('a missing code matches nobody', () => {
  for (const missing of [undefined, null, '']) expect(isSameParty(missing, missing)).toBe(false)
  // The missing side becomes '' before comparing, so it cannot turn into the word "undefined".
  expect(isSameParty('undefined', undefined)).toBe(false)
  expect(isSameParty(12, '12')).toBe(true)
})
