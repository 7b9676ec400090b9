// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import { config } from '@/config'
import ServiceSheet from './ServiceSheet.vue'

test.each([
  ['', /^在线客服/],
  ['0351-7654321', /^客服电话：0351-7654321在线客服/],
])('with the service number "%s" the sheet begins: %s', (hotline, words) => {
  // Without the setting there is no number at all.
  expect(config.hotline).toBe('')
  const place = document.createElement('div')
  const app = createApp(ServiceSheet)
  // Set before mounting, since the component's setup runs only then.
  config.hotline = hotline
  app.mount(place)
  // The config object is shared, so it must be blank again for the check that opens the next case.
  config.hotline = ''
  expect(place.textContent).toMatch(words)
})
