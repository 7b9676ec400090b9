/*
 * Runs steerToTls over addresses that have loaded or failed; undefined means that it leads
 * nowhere.
 */
import { expect, test } from 'vitest'
import { steerToTls } from './dispatchCentre'

const home = 'https://centre.example/qvpaas/home/index.htm'

test.each([
  ['', false, home],
  ['http://centre.example/in?back=http://a/&then=http://b/', false, 'https://centre.example/in?back=https://a/&then=http://b/'],
  ['http://centre.example/', true, home],
  ['http://centre.example/other', true, undefined],
  ['https://centre.example/', true, undefined],
])('"%s" (failed: %s) leads to %s', (address, failed, next) => {
  // A slash at the end of the centre's address must make no difference.
  for (const centre of ['https://centre.example', 'https://centre.example/']) expect(steerToTls(centre, address, failed)).toBe(next)
})
