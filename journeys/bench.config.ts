import { defineConfig } from '@playwright/test'

/** Measures how fast the built app is (npm run bench). */
export default defineConfig({ testDir: '.', testMatch: 'bench.ts', workers: 1, timeout: 300_000, reporter: 'dot' })
