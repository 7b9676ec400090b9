/*
 * Checks that `soldLines` flattens trays into one entry per line and pairs names with prices by
 * position, leaving numbers and strings as they came.
 */
import { expect, test } from 'vitest'
import { soldLines } from './winners'

test('a notice tells the winners of every line of every tray', () => {
  const coal = { PARTSNAME_NAME: '动力煤', winName: ['海泰能源', '北岭煤炭'], winPrice: [1125000, '768.5'] }
  // An empty name with a null price must give no winners, not a nameless one.
  const ore = { PARTSNAME_NAME: '铁精粉', winName: '', winPrice: null }
  expect(soldLines([{ resourcelist: [coal] }, { resourcelist: null }, { resourcelist: [ore] }])).toEqual([
    {
      name: '动力煤',
      winners: [
        { name: '海泰能源', amount: 1125000 },
        { name: '北岭煤炭', amount: '768.5' },
      ],
    },
    { name: '铁精粉', winners: [] },
  ])
  expect(soldLines(null)).toEqual([])
})
