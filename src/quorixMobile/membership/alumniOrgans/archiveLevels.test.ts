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
  ['an unfinished chain', { menuId: 'year', menuName: '', addFlag: false, children: group }, 'year', group],
  [
    'a level that takes people',
    { menuId: 'year', menuName: '', addFlag: true, children: group },
    'year',
    undefined,
  ],
  ['the last level', { menuId: 'year', menuName: '', children: group }, 'class', undefined],
  ['a chain of one level', group, 'class', undefined],
  ['an organisation of the directory', group, undefined, undefined],
])('below a record of %s', (_, treeConfig, menuId, below) => {
  expect(levelBelow(configOf(treeConfig), record(menuId))).toBe(below)
})
