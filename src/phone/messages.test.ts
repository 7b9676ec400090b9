// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { say } from './messages'

vi.mock('@/ui/widgets', () => import('vant'))

test('a message that is repeated stays for its whole time again', async () => {
  vi.useFakeTimers()
  const isShown = () => !document.querySelector('.van-toast')!.matches('[class*=leave], [style*="display: none"]')
  await say('请选择货物')
  await vi.advanceTimersByTimeAsync(2600)
  await say('请选择货物')
  await vi.advanceTimersByTimeAsync(2900)
  expect(isShown()).toBe(true)
  await vi.advanceTimersByTimeAsync(200)
  expect(isShown()).toBe(false)
}, 30_000)
