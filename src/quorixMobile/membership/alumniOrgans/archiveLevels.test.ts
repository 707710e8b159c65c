import { expect, test } from 'vitest'
import { ORGAN } from '@/common/types/people'
import { levelBelow, type OrganLevelConfig } from './archiveLevels'

const group: OrganLevelConfig = { menuId: 'class', menuName: '班级' }
const configOf = (treeConfig: OrganLevelConfig) => ({
  modelId: '',
  organQueryCommand: '',
  userMenu: { menuId: '', menuName: '' },
  organConfig: { modelId: '', treeQueryCommand: '', treeConfig },
})
const record = (menuId?: string) => ({ type: ORGAN, id: '1', name: '', menuId })

test.each([
  [
    'a level that has a next level',
    { menuId: 'year', menuName: '', addFlag: false, children: group },
    'year',
    group,
  ],
  [
    'a level to which people are added',
    { menuId: 'year', menuName: '', addFlag: true, children: group },
    'year',
    undefined,
  ],
  ['the last level', { menuId: 'year', menuName: '', children: group }, 'class', undefined],
  ['the only level', group, 'class', undefined],
  ['an organisation of the directory', group, undefined, undefined],
])('the type of a new organisation depends on the level above it: %s', (_, treeConfig, menuId, below) => {
  expect(levelBelow(configOf(treeConfig), record(menuId))).toBe(below)
})
