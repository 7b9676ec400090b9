/*
 * Uses fake timers to check that a repeated toast gets a new deadline.
 */
import { expect, test, vi } from 'vitest'
import { say, toast } from './messages'

test('a message that is repeated stays for its whole time again', () => {
  vi.useFakeTimers()
  say('请选择货物')
  vi.advanceTimersByTime(2600)
  say('请选择货物')
  // Now 5500 ms after the first call, but only 2900 after the second.
  vi.advanceTimersByTime(2900)
  expect(toast.value?.text).toBe('请选择货物')
  vi.advanceTimersByTime(200)
  expect(toast.value).toBeUndefined()
})
