/*
 * Checks isNewer on number order against text order, unequal lengths, trailing zeros and a missing
 * version.
 */
import { expect, test } from 'vitest'
import { isNewer } from './versions'

test.each([
  ['1.10.0', '1.9.0', true],
  ['1.9.0', '1.10.0', false],
  ['2', '1.9.9', true],
  ['1.0.2', '1.0.2.0', false],
  ['1.0.2.1', '1.0.2', true],
  [undefined, '1.0', false],
])('%s is newer than %s: %s', (version, than, newer) => expect(isNewer(version, than)).toBe(newer))
