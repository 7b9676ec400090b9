import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'

/** The journeys run against the built app; each worker has a server of its own (see journeys/app.ts). */
export default defineConfig({
  testDir: 'journeys',
  globalSetup: './journeys/browser.ts',
  testMatch: '*.journey.ts',
  fullyParallel: true,
  // Each journey resets its server, so those that share one take turns.
  workers: process.env.SITE ? 1 : Math.min(process.env.CI ? 6 : 4, availableParallelism()),
  timeout: 180_000,
  expect: { timeout: 30_000 },
  reporter: 'list',
  use: { actionTimeout: 30_000 },
})
