import { ESLint } from 'eslint'
import { expect, test } from 'vitest'
import { fromRoot } from '../build/paths'

const eslint = new ESLint({
  cwd: fromRoot('.'),
  fix: true,
  overrideConfig: { languageOptions: { parserOptions: { projectService: false } } },
  ruleFilter: ({ ruleId }) => ruleId === 'quorix/import-order',
})

const lines = (...names: string[]) =>
  names.map((name) => (/^\.\/\w+\.css$/.test(name) ? `import '${name}'` : `import { a } from '${name}'`))

test.each([
  [
    'packages first, then files of src/, then relative imports',
    lines('./b', './A.vue', '../z', '@/common/json', 'vue', '@vue/test-utils'),
    lines('@vue/test-utils', 'vue', '@/common/json', '../z', './A.vue', './b'),
  ],
  [
    'never across a style sheet',
    lines('./c', './b', './x.css', './a'),
    lines('./b', './c', './x.css', './a'),
  ],
  [
    'never across a comment',
    [...lines('./b'), '// Of a, for a reason.', ...lines('./a')],
    [...lines('./b'), '// Of a, for a reason.', ...lines('./a')],
  ],
])('the linter sorts the imports of a file: %s', async (_, before, after) => {
  const [result] = await eslint.lintText(before.join('\n'), { filePath: fromRoot('src/main/imports.ts') })
  expect((result?.output ?? before.join('\n')).split('\n')).toEqual(after)
})

test("the linter does not mix the imports of a component's two script blocks", async () => {
  const scripts = `<script lang="ts">\nimport b from './b'\n</script>\n<script setup lang="ts">\nimport a from './a'\n</script>\n`
  const [result] = await eslint.lintText(scripts, { filePath: fromRoot('src/main/Imports.vue') })
  expect(result?.output).toBeUndefined()
})
