/** Runs look.ts, which says how it is used. */
import { runnerImport } from 'vite'

await runnerImport('./journeys/look.ts')
