/** The app with a handle for tests, so that hundreds of pages can be opened without starting it anew. It is built only for journeys. */
import { backBy, open, relaunch, top } from '../src/navigation'
import { addRoutes } from '../src/navigation/routes'
import { table } from '../src/areas/pages'
import { masks } from '../src/phone/messages'
import { toSigning } from '../src/shared/finance/signing'

addRoutes(table)

let asking = 0
const { fetch } = window
window.fetch = (...given) => {
  asking++
  return fetch(...given).finally(() => asking--)
}

const inside = {
  open,
  backBy,
  relaunch,
  toSigning,
  top,
  /** The frames, to try those that lie over any page. */
  ui: () => import('../src/ui'),
  /** Ends when the page is drawn and nothing is asked any more. */
  async settled() {
    const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))
    const drawn = () => [...document.querySelectorAll('.page')].some(page => page.checkVisibility())
    for (let calm = 0, tries = 0; calm < 3 && tries < 500; tries++) {
      await wait(15)
      calm = asking || masks.size || !drawn() ? 0 : calm + 1
    }
  },
}
export type Inside = typeof inside
Object.assign(window, { inside })

import '../src/main'
