/** Builds the app and copies it into both phone shells. On a phone there is no stand-in server to answer in place of a missing address. */
import { execSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { loadEnv } from 'vite'

const servers = ['ROOT_PATH', 'ROOT_PATH_MANAGE', 'FILE_PATH', 'AUDIT_URL', 'ZHONGTAI_URL', 'VIDEO_ROOT_PATH', 'STORE_LOOKUP']
const settings = loadEnv('production', import.meta.dirname)
const isAddress = text => /^https?:\/\//.test(text) && URL.canParse(text) && !new URL(text).hostname.endsWith('.example')

if (!settings.VITE_HOTLINE) console.warn('VITE_HOTLINE is empty: the app will show no service number.')
const missing = servers.map(name => 'VITE_' + name).filter(name => !isAddress(settings[name]))
if (missing.length) {
  console.error(`A phone could reach nobody. Give a whole address in .env.production.local for:\n  ${missing.join('\n  ')}`)
  process.exit(1)
}

// The web view's plug-in names a folder for its tests that its package lacks, which Xcode may refuse.
mkdirSync(new URL('node_modules/@capgo/capacitor-inappbrowser/ios/Tests/InAppBrowserPluginTests', import.meta.url), { recursive: true })

// Capacitor's tool needs a newer Node than the app does, so both are fetched here and not by npm ci. The tool has the core's version.
const { dependencies } = JSON.parse(readFileSync(new URL('package.json', import.meta.url), 'utf8'))
const tools = `-p node@24.24.0 -p @capacitor/cli@${dependencies['@capacitor/core']}`
execSync(`npm run build && npx -y ${tools} -c "cap sync"`, { stdio: 'inherit', cwd: import.meta.dirname })
