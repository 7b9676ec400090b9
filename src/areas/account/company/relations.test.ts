/*
 * Checks the order of relation codes and how HZ follows financing.
 */
import { expect, test } from 'vitest'
import { hasRelation, ordered, withFinancing } from './relations'

test('a tick changes its own relation and keeps those without a box', () => {
  expect(ordered('GYS,KH,YSDW,RZF')).toBe('GYS,KH,RZF,YSDW')
  // HZ was filed together with RZF, so it goes when RZF does.
  expect(ordered('GYS,KH,HZ', 'GYS,KH,RZF,HZ')).toBe('GYS,KH')
  // HZ was filed without RZF, so it outlasts a tick that is taken back.
  expect(ordered(ordered('GYS,HZ,RZF', 'GYS,HZ').replace(',RZF', ''), 'GYS,HZ')).toBe('GYS,HZ')
  expect([ordered(''), ordered(undefined)]).toEqual(['', ''])
  expect([hasRelation('YSDW'), hasRelation('YSDW,KH')]).toEqual([false, true])
})

test('financing brings its partner code, once', () => {
  expect(withFinancing('GYS,RZF')).toBe('GYS,RZF,HZ')
  expect(withFinancing(withFinancing('GYS,RZF'))).toBe('GYS,RZF,HZ')
  expect(withFinancing('GYS,KH')).toBe('GYS,KH')
})
