import { expect, test } from 'vitest'
import type { SceneNode } from '../core/scene'
import { layoutOf } from '../records/recordCells'
import { nodeSections } from './nodeSections'

test('the list shows all menus of a merge node in the layout that was chosen for the merge node', () => {
  const titleColumn = [{ titleKey: 'subject', titleName: '主题' }]
  const menu = (id: string): SceneNode => ({
    id,
    nodeType: 'mergeMenu',
    options: { titleColumn, layoutType: 'table' },
  })
  const merge = (layoutType: string): SceneNode => ({
    id: layoutType,
    nodeType: 'merge',
    options: { layoutType, menuList: [menu(`${layoutType} 1`), menu(`${layoutType} 2`)] },
  })
  const shown = nodeSections([merge('card'), merge('table')], '').map(({ node }) => [node.id, layoutOf(node)])
  expect(shown).toEqual([
    ['card 1', 'card'],
    ['card 2', 'card'],
    ['table 1', 'table'],
    ['table 2', 'table'],
  ])
})
