import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import withoutFormatting from 'eslint-config-prettier/flat'
import vue from 'eslint-plugin-vue'
import { globalIgnores } from 'eslint/config'
import { bordersRule } from './lint/bordersRule.mjs'

export default defineConfigWithVueTs(
  { files: ['**/*.{ts,vue}'] },
  globalIgnores(['dist']),
  vue.configs['flat/recommended'],
  vueTsConfigs.recommendedTypeChecked,
  withoutFormatting,
  {
    rules: {
      'no-eval': 'error',
      'no-new-func': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
    },
  },
  {
    files: ['src/**/*.{ts,js,mjs,vue}'],
    // A test may put together what the product keeps apart.
    ignores: ['**/*.test.ts'],
    plugins: { quorix: { rules: { borders: bordersRule } } },
    rules: { 'quorix/borders': 'error' },
  },
)
