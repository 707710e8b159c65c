import { expect, it } from 'vitest'
import type { WorkFilter } from '../types/filter'
import type { PropLine } from './collectionRow'
import {
  completeFilter,
  draftOf,
  filterQuery,
  readSavedFilter,
  hasConditionsBesidesStatus,
} from './filterQuery'
import { savedSummary, sheetSummary } from './filterSummary'

const person = (identityId: string, userName: string) => ({ identityId, userName })
const menu = (menuId: string, menuName: string, category: string) => ({
  menuId,
  menuName,
  workCategory: category,
  workCategoryName: category,
})

const full: WorkFilter = {
  workTitle: '云栖',
  leaderList: [person('a', '王芳'), person('b', '李强')],
  partList: [person('c', '张敏')],
  createList: [person('d', '陈杰')],
  startEndResult: { timeInterval: '9999', name: '五月', timeMin: '2025-05-01', timeMax: '2025-05-31' },
  createdResult: { timeInterval: '1001', name: '今天', timeMin: '', timeMax: '' },
  selectMenuList: [menu('m1', '客户', '销售'), menu('m2', '用印', '行政'), menu('m3', '拜访', '销售')],
  selectMenuListOther: [{ menuId: 'TASK_CATEGORY_0001', menuName: '任务' }],
  statusList: ['4', '-1'],
}

it('all conditions of a filter are sent to the server', () => {
  expect(filterQuery(full)).toEqual({
    workTitle: '云栖',
    leaderList: ['a', 'b'],
    partyList: ['c'],
    createdList: ['d'],
    specificCondition: '9999',
    startTime: '2025-05-01',
    endTime: '2025-05-31',
    createdSpecificCondition: '1001',
    createdStartTime: '',
    createdEndTime: '',
    menuIdList: ['m1', 'm2', 'm3'],
    workCategoryList: ['TASK_CATEGORY_0001'],
    workStatusList: ['4', '-1'],
  })
  const reversed = Object.fromEntries(Object.entries(full).reverse())
  expect(JSON.stringify(draftOf(reversed))).toBe(JSON.stringify(full))
  expect(draftOf({ statusList: ['1', '2', '3', '4', '-1'] }).statusList).toEqual([])
})

it.each<[Partial<WorkFilter>, boolean]>([
  [{}, false],
  [{ statusList: ['1'] }, false],
  [{ startEndResult: { timeInterval: '', name: '全部' } }, false],
  [{ workTitle: '云栖' }, true],
  [{ createdResult: full.createdResult }, true],
  [{ selectMenuListOther: full.selectMenuListOther }, true],
])('a list with only a status filter is not marked as filtered: %j, %s', (filter, restricts) =>
  expect(hasConditionsBesidesStatus(filter)).toBe(restricts),
)

it.each(['{"leaderList":[', 'null', '[]', '{"leaderList":"王芳","partList":[null],"startEndResult":null}'])(
  'the filter is empty if the data of a saved search is invalid: %s',
  (text) => expect(readSavedFilter(text)).toEqual(completeFilter()),
)

it('the summary of a filter lists its conditions in words', () => {
  const words = (lines: PropLine[]) => lines.map(({ label, value }) => label + value).join(' ')
  const people = '负责人：王芳、李强 参与人：张敏 创建人：陈杰'
  const times = '起止时间：五月 创建时间：今天'
  expect(words(sheetSummary(full))).toBe(
    `工作名称：云栖 状态：挂起、其他 ${people} 销售：客户、拜访 行政：用印 其他类：任务 ${times}`,
  )
  expect(words(savedSummary(full))).toBe(
    `工作名称：云栖 ${people} 来自哪个业务单元：客户、用印、拜访 ${times}`,
  )
})
