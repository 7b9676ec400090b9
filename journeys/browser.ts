/** The browser that the journeys use: the machine's own Chromium, or the one that comes with the packages and needs nothing of the system. */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium, type Browser } from '@playwright/test'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function installed() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const place of (process.env.PATH ?? '').split(delimiter))
    for (const name of NAMES) if (existsSync(join(place, name))) return join(place, name)
}

const ARGS = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run']

export async function launch(): Promise<Browser> {
  const own = installed()
  if (own) return chromium.launch({ executablePath: own, args: ARGS })
  const { default: packed } = await import('@sparticuz/chromium')
  return chromium.launch({ executablePath: await packed.executablePath(), args: [...packed.args, ...ARGS], headless: true })
}
