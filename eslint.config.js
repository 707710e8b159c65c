import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import withoutFormatting from 'eslint-config-prettier/flat'
import vue from 'eslint-plugin-vue'
import { globalIgnores } from 'eslint/config'

const subjects = ['business', 'style-view', 'scene', 'work', 'admissions', 'services', 'membership']
const smallModules = ['main', 'enterprise', 'mobile', 'faceTrack', 'mobileAttendance']
const mainFolders = ['foundation', 'form-engine', ...subjects]
const inMain = (folders) => folders.map((folder) => `quorixMobile/${folder}`)

/** Inside the main module a forbidden folder can also be reached by climbing. */
const neighboursByRelativePath = (folder, others) =>
  folder.startsWith('quorixMobile/')
    ? mainFolders.filter((name) => new RegExp(`^(${others.join('|')})/`).test(`quorixMobile/${name}/`))
    : []

/** Forbids the shipped code below `folder` to import from `others`; the message names the way out. */
const mayNotImport = (folder, others, message) => ({
  files: [`src/${folder}/**/*.{ts,vue}`],
  ignores: ['**/*.test.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: '^@(simulator|testing)/|\\./(simulator|testing)/',
            message: 'The product never ships these.',
          },
          { regex: `^@/(${others.join('|')})/`, message },
          ...neighboursByRelativePath(folder, others).map((name) => ({
            regex: `^(\\.\\./)+${name}/`,
            message,
          })),
        ],
      },
    ],
  },
})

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
  mayNotImport('common', ['(?!common/)[^/]+'], 'common knows no module: take what you need as an argument.'),
  mayNotImport(
    'quorixMobile',
    ['shell', 'memorandum', ...smallModules],
    'Move what modules share to common.',
  ),
  mayNotImport(
    'quorixMobile/foundation',
    ['(?!common/|quorixMobile/foundation/)[^/]+'],
    'The foundation knows only common: reach a subject through a global component or the popup service.',
  ),
  mayNotImport(
    'quorixMobile/form-engine',
    ['(?!common/|quorixMobile/(foundation|form-engine)/)[^/]+'],
    'The form engine knows common and the foundation: raise an event, or use a global component.',
  ),
  subjects.map((subject) =>
    mayNotImport(
      `quorixMobile/${subject}`,
      ['shell', 'memorandum', ...smallModules, ...inMain(subjects.filter((other) => other !== subject))],
      'Subjects meet through global components, the popup service and the address builders.',
    ),
  ),
  ['shell', ...smallModules].map((module) =>
    mayNotImport(
      module,
      [`(?!(common|shell|${module})/)[^/]+`],
      'Move what modules share to shell or common.',
    ),
  ),
)
