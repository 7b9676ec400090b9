import { readdirSync } from 'node:fs'
import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import vue from 'eslint-plugin-vue'

/** Lowest first. Each floor may import from those below it; dynamic import() is not restricted. */
const floors = [['format', 'checks'], ['protocol', 'session', 'navigation', 'phone', 'shell'], ['ui'], ['shared'], ['areas']]
const keepOut = (files, ...patterns) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns }] },
})
const above = at => floors.slice(at + 1).flat()
const areas = readdirSync('src/areas').filter(name => !name.includes('.'))
const rooms = [
  ...floors.slice(0, -1).map((floor, at) =>
    keepOut(
      floor.map(room => `src/${room}/**`),
      { regex: `^(@/|(\\.\\./)+)(${above(at).join('|')})(/|$)`, message: 'A floor uses only the floors below it.' },
    ),
  ),
  ...areas.map(area =>
    keepOut([`src/areas/${area}/**`], {
      regex: `^(@/areas/|(\\.\\./)+(areas/)?)(${areas.filter(other => other !== area).join('|')})/`,
      message: 'An area opens the pages of another by their path. What two areas need moves down to src/shared.',
    }),
  ),
]

export default defineConfigWithVueTs(
  { ignores: ['dist', 'android', 'ios', 'test-results', 'playwright-report'] },
  vue.configs['flat/essential'],
  vueTsConfigs.recommended,
  {
    rules: {
      // Records come from the server under its own names; only what computes is typed.
      '@typescript-eslint/no-explicit-any': 'off',
      '@typescript-eslint/no-unused-expressions': 'off',
      'vue/multi-word-component-names': 'off',
      // A form's fields write into the record that they are given.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      // If their import is forgotten, these two would silently resolve to window.open and window.top.
      'no-restricted-globals': ['error', 'open', 'top'],
      'no-empty': ['error', { allowEmptyCatch: true }],
    },
  },
  ...rooms,
)
