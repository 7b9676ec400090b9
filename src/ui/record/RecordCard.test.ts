// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, nextTick } from 'vue'
import RecordCard from './RecordCard.vue'

// Both lines come from one record, so only `folded` can account for the missing second value.
test('a card shows its folded lines after 展开, until 收起', async () => {
  const lines = [
    { label: '订单号', value: 'ORDER_BILLCODE' },
    { label: '备注', value: 'REMARK', folded: true },
  ]
  const place = document.createElement('div')
  createApp(RecordCard, { row: { ORDER_BILLCODE: 'DD01', REMARK: '加急' }, lines }).mount(place)
  // Queries the DOM afresh on each call, since tapping changes which values stand there.
  const shown = () => [...place.querySelectorAll('dd')].map(value => value.textContent)
  const tap = (word: string) => {
    ;[...place.querySelectorAll('button')].find(button => button.textContent === word)!.click()
    // Vue renders after the click handler has run; without awaiting this tick, the next check
    // would read the old lines.
    return nextTick()
  }

  expect(shown()).toEqual(['DD01'])
  await tap('展开')
  expect(shown()).toEqual(['DD01', '加急'])
  await tap('收起')
  expect(shown()).toEqual(['DD01'])
})
