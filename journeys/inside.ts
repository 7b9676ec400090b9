/** The app with a handle for tests, so that hundreds of pages can be opened without starting it anew. It is built only for journeys. */
import { reactive } from 'vue'
import { config } from '../src/config'
import { backBy, open, relaunch, top } from '../src/navigation'
import { addRoutes } from '../src/navigation/routes'
import { table } from '../src/areas/pages'
import { toSigning } from '../src/shared/finance/signing'
import { sweep } from './sweeping'
import { settled } from './watching'

addRoutes(table)

const inside = {
  config,
  open,
  backBy,
  relaunch,
  toSigning,
  top,
  /** The UI module, for testing the sheets that can open over any page. */
  ui: () => import('../src/ui'),
  reactive,
  settled,
  sweep,
}
export type Inside = typeof inside
declare global {
  interface Window {
    inside: Inside
  }
}
Object.assign(window, { inside })

import '../src/main'
