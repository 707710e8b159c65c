import { ESLint } from 'eslint'
import { expect, test } from 'vitest'
import { fromRoot } from '../build/paths'

// Lints with the project's configuration, but without type information, because the linted files do not exist
// on disk.
const eslint = new ESLint({
  cwd: fromRoot('.'),
  overrideConfig: { languageOptions: { parserOptions: { projectService: false } } },
  ruleFilter: ({ ruleId }) => ruleId === 'quorix/borders',
})

async function objections(file: string, code: string) {
  const [result] = await eslint.lintText(code, { filePath: fromRoot(`src/${file}`) })
  return result?.messages.map(({ message }) => message)
}

const WORK = 'quorixMobile/work/tasks.ts'
const NOT_BUSINESS = 'quorixMobile/work may not import from quorixMobile/business. Move what both need to'

test.each([
  [WORK, `import('../business/routes')`, NOT_BUSINESS],
  [WORK, 'import(`../business/${name}.vue`)', NOT_BUSINESS],
  [WORK, `import type { A } from '@/quorixMobile/business/a'`, NOT_BUSINESS],
  [WORK, `type A = import('../business/a').A`, NOT_BUSINESS],
  [WORK, `export { a } from '@/common/../quorixMobile/business'`, NOT_BUSINESS],
  [WORK, `export * from '/quorixMobile/business/a'`, NOT_BUSINESS],
  [WORK, `import.meta.glob(['./*.ts', '../business/**/*.vue'])`, NOT_BUSINESS],
  [WORK, `new URL('../business/a.png', import.meta.url)`, NOT_BUSINESS],
  ['quorixMobile/work/A.vue', `<style src="../business/a.css"></style>`, NOT_BUSINESS],
  ['quorixMobile/work/A.vue', `<script setup lang="ts">import '../business/a'</script>`, NOT_BUSINESS],
  [WORK, `import.meta.glob('../*/routes.ts')`, 'may not import from quorixMobile/business'],
  [WORK, `import '../routes'`, 'may not import from quorixMobile.'],
  [WORK, `import(path)`, 'Write the whole path'],
  ['common/ui/a.ts', `import('@/quorixMobile/foundation/start')`, 'common may not import'],
  ['common/ui/a.ts', `import '../../smallModules/start'`, 'common may not import from smallModules'],
  ['mobile/a.ts', `import '../mobileAttendance/module'`, 'mobile may not import from mobileAttendance'],
  ['smallModules/a.ts', `import '../main/routes'`, 'smallModules may not import from main'],
  [
    'quorixMobile/foundation/a.ts',
    `import '../../smallModules/start'`,
    'foundation may not import from smallModules',
  ],
  ['quorixMobile/foundation/a.ts', `import '../form-engine/a'`, 'foundation may not import'],
  ['quorixMobile/form-engine/a.ts', `import '../business/a'`, 'form-engine may not import'],
  ['memorandum/a.ts', `import '@/smallModules/start'`, 'memorandum may not import from smallModules'],
  ['quorixMobile/routes.ts', `import '@/memorandum/a'`, 'may not import from memorandum'],
  ['quorixMobile/routes.ts', `import './payroll/routes'`, 'payroll/routes belongs to no layer'],
  ['quorixMobile/payroll/a.ts', `export const a = 1`, 'payroll/a.ts belongs to no layer'],
  ['payroll/a.ts', `import '@/common/json'`, 'payroll/a.ts belongs to no layer'],
  ['main/a.ts', `import '@simulator/gateways/backend'`, 'The product contains only src/'],
  ['main/a.ts', `import('../../testing/nothing')`, 'The product contains only src/'],
  ['quorixMobile/scene/core/a.ts', `import { ref } from 'vue'`, 'without Vue'],
  ['quorixMobile/scene/core/shapes/a.ts', `import('../../viewer/A.vue')`, 'without Vue'],
])('the linter reports forbidden imports (%s: %s)', async (file, code, objection) => {
  expect(await objections(file, code)).toEqual([expect.stringContaining(objection)])
})

test.each([
  [WORK, `import 'vue'; import '@/common/json'; import '../foundation/a'; import('../form-engine/host/a')`],
  [WORK, `import.meta.glob(['./kinds/*/entry.ts', '!**/*.test.ts'])`],
  ['quorixMobile/routes.ts', `import './work/routes'; import.meta.glob('./*/embeds.ts')`],
  ['quorixMobile/scene/core/a.ts', `import 'dayjs'; import '@/common/json'`],
  ['mobile/a.ts', `import '../smallModules/start'`],
  ['common/a.test.ts', `import '@simulator/gateways/backend'; import '@/smallModules/start'`],
])('the linter accepts allowed imports (%s: %s)', async (file, code) => {
  expect(await objections(file, code)).toEqual([])
})
