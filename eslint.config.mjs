import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import vue from 'eslint-plugin-vue'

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
      'no-empty': ['error', { allowEmptyCatch: true }],
    },
  },
)
