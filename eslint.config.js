import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import withoutFormatting from 'eslint-config-prettier/flat'
import vue from 'eslint-plugin-vue'
import { globalIgnores } from 'eslint/config'
import { bordersRule } from './lint/bordersRule.mjs'
import { importOrderRule } from './lint/importOrderRule.mjs'
import { rowKeysRule } from './lint/rowKeysRule.mjs'

const WAYS_OUT =
  'To cover a page, use `whileLoading` or `whileSending`: they let the user stop waiting. To show a message, use `toast`.'

export default defineConfigWithVueTs(
  { files: ['**/*.{ts,vue}'] },
  globalIgnores(['dist']),
  vue.configs['flat/recommended'],
  vueTsConfigs.recommendedTypeChecked,
  withoutFormatting,
  {
    plugins: {
      quorix: { rules: { borders: bordersRule, 'import-order': importOrderRule, 'row-keys': rowKeysRule } },
    },
    rules: {
      'quorix/import-order': 'error',
      'no-eval': 'error',
      'no-new-func': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
    },
  },
  {
    files: ['src/**/*.{ts,js,mjs,vue}'],
    // Tests are not restricted: they may import files of every layer.
    ignores: ['**/*.test.ts'],
    rules: {
      'quorix/borders': 'error',
      'quorix/row-keys': 'error',
      'vue/no-restricted-html-elements': [
        'error',
        {
          element: 'iframe',
          message: 'Use ForeignFrame (common/ui/html/) instead: it runs the foreign page in a sandbox.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/common/ui/**', '**/*.test.ts'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: [
            { name: 'vant', importNames: ['showToast', 'showLoadingToast', 'Overlay'], message: WAYS_OUT },
          ],
          patterns: [{ group: ['**/loading/layers'], message: WAYS_OUT }],
        },
      ],
      'no-restricted-syntax': [
        'error',
        { selector: 'CallExpression[callee.name="$loading"]', message: WAYS_OUT },
        { selector: 'CallExpression[callee.property.name="$loading"]', message: WAYS_OUT },
        {
          selector:
            'CallExpression[callee.name=/^readJson/] > MemberExpression.arguments:matches([object.name="query"], [object.property.name="query"])',
          message:
            'Do not read records from the query here. Declare the parameter in the route: queryProps(json(name)).',
        },
      ],
      'vue/no-restricted-syntax': [
        'error',
        { selector: 'VElement[name="van-overlay"]', message: WAYS_OUT },
        { selector: 'VAttribute[directive=true][key.name.name="loading"]', message: WAYS_OUT },
      ],
    },
  },
  { files: ['src/common/ui/html/ForeignFrame.vue'], rules: { 'vue/no-restricted-html-elements': 'off' } },
)
