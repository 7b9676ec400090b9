/*
 * Pins the group order of `groupArr`: '02' has a leading zero, so it is no integer key and follows
 * 'constructor'.
 */
import { expect, test } from 'vitest'
import { groupArr } from './groups'

test('whole numbers come first, then the others as they appear, whatever they are called', () => {
  const rows = ['constructor', 10, '02', 2, 10].map(kind => ({ kind }))
  const groups = groupArr(rows, 'kind').map(({ groupfield, list }) => `${groupfield}×${list.length}`)
  expect(groups).toEqual(['2×1', '10×2', 'constructor×1', '02×1'])
})
