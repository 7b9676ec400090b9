// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import Wheel from './Wheel.vue'
import type { Choices } from '../screen'

// Of 9 names the wheel asks for 4 pages; of 2 it stops at the total; with 0 the stated total is
// 99, but page 3 comes empty.
test.each([
  ['there are some to turn to', 9, 4],
  ['all have come', 2, 2],
  ['a page is empty, whatever their number should be', 0, 3],
])('a wheel whose pages hold one name each loads on until %s', async (_, count, asked) => {
  const from = vi.fn<Choices>(async (...[, page = 1]) => ({
    result: page > (count || 2) ? [] : [{ name: `货物${page}` }],
    totalCount: count || 99,
  }))
  const app = createApp(Wheel, { title: '货物名称', from })
  app.mount(document.createElement('div'))
  // Each answer may start another load, so many ticks pass before counting; a surplus request
  // would show too.
  for (let tick = 0; tick < 50; tick++) await nextTick()
  expect(from).toHaveBeenCalledTimes(asked)
  app.unmount()
})
