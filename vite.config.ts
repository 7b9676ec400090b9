import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig, runnerImport, transformWithEsbuild, type Plugin } from 'vite'

/** The stand-in server, on the app's own port. In development, edits to it apply from the next request. */
const standIn: Plugin = {
  name: 'stand-in',
  configureServer(server) {
    const load = () => server.ssrLoadModule('/stand-in/middleware.ts')
    server.middlewares.use('/stand-in', (ask, reply, next) =>
      load()
        .then(({ answer }) => answer(ask, reply))
        .catch(next),
    )
    server.httpServer?.once('listening', () => setTimeout(() => load().then(({ welcome }) => console.log(welcome()), console.error), 300))
  },
  async configurePreviewServer(server) {
    const { module } = await runnerImport<typeof import('./stand-in/middleware')>('./stand-in/middleware.ts')
    server.middlewares.use('/stand-in', module.answer)
  },
}

/** Inlines the first screen's CSS into the page: a linked stylesheet would delay the first paint. */
const startStyle: Plugin = {
  name: 'start-style',
  transformIndexHtml: {
    order: 'pre',
    handler: async html => {
      const { code } = await transformWithEsbuild(readFileSync('src/ui/start.css', 'utf8'), 'start.css', { loader: 'css', minify: true })
      return html.replace('/* start.css */', () => code.trim())
    },
  },
}

/** Nearly all of the entry bundle runs at startup. This hint makes Chromium compile it while it is still downloading. */
const compileEarly: Plugin = {
  name: 'compile-early',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && file.isEntry) file.code = '//# allFunctionsCalledOnLoad\n' + file.code
    },
  },
}

/** Removes the third-party URL that the widgets' icon font lists as its fallback. */
const ownFonts: Plugin = {
  name: 'own-fonts',
  enforce: 'pre',
  transform: (code, id) =>
    id.includes('vant') && id.includes('.css') ? code.replace(/,\s*url\(["']?(https?:)?\/\/[^)]*\)(\s*format\([^)]*\))?/g, '') : undefined,
}

/** The password hash libraries fall back to Node's crypto module; the build replaces it with an empty one. */
const noNodeCrypto: Plugin = {
  name: 'no-node-crypto',
  apply: 'build',
  enforce: 'pre',
  resolveId: id => (id === 'crypto' ? '\0crypto' : undefined),
  load: id => (id === '\0crypto' ? 'export {}' : undefined),
}

/** A built app may load only its own scripts, styles and fonts; inline scripts and styles are allowed by their hash. */
const policy: Plugin = {
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const digests = (tag: string) =>
        [...html.matchAll(new RegExp(`<${tag}>(.*?)</${tag}>`, 'gs'))]
          .map(([, text]) => `'sha256-${createHash('sha256').update(text!).digest('base64')}'`)
          .join(' ')
      const rules = [
        "default-src 'self'",
        `script-src 'self' ${digests('script')}`,
        `style-src 'self' ${digests('style')}`,
        "style-src-attr 'unsafe-inline'",
        "font-src 'self' data:",
        "img-src 'self' http: https: data: blob:",
        "media-src 'self' http: https: blob:",
        "connect-src 'self' http: https: blob:",
        // On a phone the shell adds a second policy, which forbids all frames.
        "frame-src 'self' http: https: blob:",
        "object-src 'none'",
        "base-uri 'none'",
      ]
      // The browser's preload scanner stops at the policy tag, so the entry bundle is preloaded before it.
      const [, first] = /<script type="module" crossorigin src="([^"]+)"/.exec(html)!
      const head = [
        `<link rel="modulepreload" crossorigin href="${first}" />`,
        `<meta http-equiv="Content-Security-Policy" content="${rules.join('; ')}" />`,
      ]
      return html.replace('<head>', ['<head>', ...head].join('\n    '))
    },
  },
}

export default defineConfig(({ mode }) => ({
  plugins: [vue(), standIn, startStyle, compileEarly, ownFonts, noNodeCrypto, policy],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  define: { __VUE_OPTIONS_API__: false },
  // Listens on localhost only, as it serves the checkout's files. `npm start -- --host` lets a phone on the same network reach it.
  server: { hmr: { overlay: false } },
  build: {
    // Many phones never update their web view. The target covers syntax; missing functions are polyfilled in src/phone/fillIns.ts.
    target: ['chrome84', 'safari15'],
    outDir: process.env.DIST || 'dist',
    // The journeys also need a build that exposes the app's internals (vite build --mode journeys).
    rollupOptions: { input: ['index.html', ...(mode === 'journeys' ? ['journeys/inside.html'] : [])] },
    // Not under the usual .vite/: Android leaves out of an app whatever begins with a dot.
    license: { fileName: 'licenses.md' },
    // A browser remembers a script whose preload failed, and then no retry could bring its page. So only styles are preloaded.
    modulePreload: {
      polyfill: false,
      resolveDependencies: (_, files, { hostType }) => (hostType === 'js' ? files.filter(file => file.endsWith('.css')) : files),
    },
  },
}))
