import { expect, it } from 'vitest'
import type { DecompositionNode } from '../../types/tree'
import { idsMatchingAndAbove, idsToDepth, pathTo, sideOfNewChild, withNode } from './treeRules'

type Side = 'left' | 'right'
const node = (id: string, children: DecompositionNode[] = [], direction?: Side): DecompositionNode => ({
  id,
  targetItemId: id,
  itemName: id,
  children,
  direction,
})

const tree = node('Root', [node('a', [node('a1', [node('a1x')]), node('a2')]), node('B', [node('b1')])])
const sided = (...sides: Side[]) =>
  node(
    'Root',
    sides.map((side, index) => node(`${index}`, [], side)),
  )

it.each<[Side[], Side]>([
  [[], 'right'],
  [['left'], 'right'],
  [['right', 'right'], 'left'],
  [['right', 'left'], 'left'],
  [['right', 'left', 'left'], 'right'],
])(
  'the branches of the root are spread evenly over both sides of the tree: existing %j, new "%s"',
  (sides, next) => {
    expect(sideOfNewChild(sided(...sides), true)).toBe(next)
  },
)

it('a new node appears on the same side of the tree as its parent, unless the parent is the root', () => {
  expect(sideOfNewChild(node('a', [node('a1')], 'left'), false)).toBe('left')
  expect(sideOfNewChild(node('a', [], 'right'), false)).toBe('right')
})

it.each([
  [1, ['Root']],
  [2, ['Root', 'a', 'B']],
  [3, ['Root', 'a', 'a1', 'a2', 'B', 'b1']],
])('the user can expand the tree to a chosen number of levels: %i levels, nodes %j', (levels, ids) => {
  expect([...idsToDepth(tree, levels)].sort()).toEqual([...ids].sort())
})

it.each([
  ['a1', ['Root', 'a', 'a1', 'a1x']],
  ['b', ['Root', 'B', 'b1']],
  ['root', []],
])('a search finds matching nodes and the nodes above them: "%s", %j', (keyword, ids) => {
  const nameless = { id: '?', targetItemId: '?' }
  const searched = { ...tree, children: [nameless, ...(tree.children ?? [])] }
  expect([...idsMatchingAndAbove(searched, keyword)].sort()).toEqual([...ids].sort())
})

it('changing a node of the tree does not affect the other branches', () => {
  const renamed = withNode(tree, 'a1', (one) => ({ ...one, itemName: '新' }))
  expect(renamed && pathTo(renamed, 'a1x')?.map(({ itemName }) => itemName)).toEqual([
    'Root',
    'a',
    '新',
    'a1x',
  ])
  expect(renamed?.children?.[1]).toBe(tree.children?.[1])

  const pruned = withNode(tree, 'a', () => undefined)
  expect(pruned && [...idsToDepth(pruned, 9)]).toEqual(['Root', 'B', 'b1'])
  expect(withNode(tree, 'Root', () => undefined)).toBeUndefined()
  expect(withNode(tree, 'gone', () => undefined)).toBe(tree)
})
