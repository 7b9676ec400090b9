/** The browser that the journeys use: the machine's own Chromium, or the one that comes with the packages and needs nothing of the system. */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from '@playwright/test'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const ARGS = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run']

async function program() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const place of (process.env.PATH ?? '').split(delimiter))
    for (const name of NAMES) if (existsSync(join(place, name))) return join(place, name)
  // When this variable is set, the package also unpacks the system libraries that the browser needs.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x'
  const { default: packed } = await import('@sparticuz/chromium')
  return packed.executablePath()
}

export const launch = async () => chromium.launch({ executablePath: await program(), args: ARGS })

/** Before all journeys: the browser is unpacked once, not by every worker at the same time. */
export default async () => void (await program())
