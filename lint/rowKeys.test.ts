import { ESLint } from 'eslint'
import { expect, test } from 'vitest'
import { fromRoot } from '../build/paths'

const eslint = new ESLint({
  cwd: fromRoot('.'),
  overrideConfig: { languageOptions: { parserOptions: { projectService: false } } },
  ruleFilter: ({ ruleId }) => ruleId === 'quorix/row-keys',
})

test.each([
  [1, '<Row v-for="(row, at) in rows" :key="at" @close="remove(at)" />'],
  [1, '<li v-for="(row, at) in rows" :key="at"><p><b @click="onRemove(row)" /></p></li>'],
  [0, '<li v-for="(row, at) in rows" :key="row.id || at"><b @click="remove(at)" /></li>'],
  [0, '<li v-for="(row, at) in rows" :key="at"><b @click="open(at)" /></li>'],
  [0, '<li v-for="(row, at) in rows" :key="at"><b @click="(ignoreSecondTapHere(), remove(at))" /></li>'],
])(
  'the linter reports lists in which a double tap could delete two rows (%i errors in %s)',
  async (count, row) => {
    const [result] = await eslint.lintText(`<template>${row}</template>`, {
      filePath: fromRoot('src/main/Rows.vue'),
    })
    expect(result?.messages).toHaveLength(count)
  },
)
