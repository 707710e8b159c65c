import { screenText, see, tap } from '@testing/screen'
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { TransportFailure, FinalFailure } from '../../http/failure'
import type { TreeRow } from '../../use/treeRows'
import { useLazyTree } from '../../use/useLazyTree'
import { useSelection } from '../../use/useSelection'
import TreeLine from './TreeLine.vue'
import TreeRows from './TreeRows.vue'

const RETRY = '加载失败，点击重试'
const keyOf = (name: string) => name
const shown = () => screenText().replace(/\s/g, '')
const drawnLines = () => document.querySelectorAll('.tree-line').length
const tickedLines = () => document.querySelectorAll('[aria-checked=true]').length

function showTree(load: (parent?: string) => Promise<string[]>, lineProps = {}) {
  const tree = useLazyTree({
    keyOf,
    isBranch: (name) => name.endsWith('部'),
    loadRoots: load,
    loadChildren: load,
  })
  const chosen = useSelection({ keyOf })
  const drawLine = vi.fn(({ row }: { row: TreeRow<string> }) =>
    h(TreeLine, {
      row,
      name: row.node,
      ticked: chosen.has(row.node),
      onToggle: () => tree.toggle(row.node),
      onPick: () => chosen.toggle(row.node),
      ...lineProps,
    }),
  )
  mount(() => h(TreeRows<string>, { tree }, { default: drawLine }), { attachTo: document.body })
  return { tree, chosen, drawLine }
}

const twoDepartments = (parent?: string) => Promise.resolve(parent ? ['王芳'] : ['销售部', '研发部'])

test('a level of the tree that failed to load is loaded again after a tap', async () => {
  const failure = new TransportFailure('network', '')
  const load = vi.fn(twoDepartments).mockRejectedValueOnce(failure)
  showTree(load)
  expect(shown()).toBe('加载中...')
  await tap('重新加载')

  load.mockRejectedValueOnce(failure)
  await tap('销售部')
  expect(shown()).toBe(`销售部${RETRY}研发部`)
  await tap(RETRY)
  expect(shown()).toBe('销售部王芳研发部')

  load.mockRejectedValueOnce(new FinalFailure('该机构已被删除'))
  await tap('研发部')
  expect(shown()).toBe('销售部王芳研发部该机构已被删除')
})

test('if a tree cannot be reloaded, its old rows stay below a retry line', async () => {
  const load = vi.fn(twoDepartments)
  const { tree } = showTree(load)
  await see('研发部')
  load.mockRejectedValueOnce(new TransportFailure('network', ''))
  await tree.reload()
  await flushPromises()
  expect(shown()).toBe(`${RETRY}销售部研发部`)
})

test('selecting a department does not expand it', async () => {
  const { chosen } = showTree(twoDepartments)
  await tap('选择销售部')
  expect(drawnLines()).toBe(2)

  for (const name of ['销售部', '研发部', '王芳']) await tap(name)
  expect([chosen.selected.value, tickedLines()]).toEqual([['销售部', '王芳'], 3])
  chosen.clear()
  await flushPromises()
  expect(tickedLines()).toBe(0)
})

test.each([
  [{ opensByArrow: true }, ['销售部', '展开研发部', '王芳'], ['销售部', '王芳']],
  [{ disabled: true }, ['选择销售部', '研发部', '王芳'], []],
])(
  'a tap selects a tree row, unless the tree is disabled (%j, taps on %j: selected %j)',
  async (lineProps, taps, picked) => {
    const { chosen } = showTree(twoDepartments, lineProps)
    for (const name of taps) await tap(name)
    expect([chosen.selected.value, shown()]).toEqual([picked, '销售部研发部王芳'])
  },
)

test('a long tree renders only the rows near the screen', async () => {
  const { drawLine } = showTree(() =>
    Promise.resolve(Array.from({ length: 2000 }, (_, index) => `成员${index}`)),
  )
  await see('成员99')
  expect(drawnLines()).toBe(100)

  drawLine.mockClear()
  await tap('成员42')
  expect([tickedLines(), drawLine.mock.calls.length]).toEqual([1, 10])
})
