import { expect, it } from 'vitest'
import type { WorkTargetItem } from '../../types/target'
import { toTargetRow } from './targetRow'

const row = (more: Partial<WorkTargetItem>) => toTargetRow({ workId: '1', workTitle: '目标', ...more })

it.each([
  ['1', '待办', { code: '1', name: '待办' }, true],
  ['3', '已完成', { code: '3', name: '已完成' }, false],
  ['4', '挂起中', { code: '4', name: '挂起中' }, true],
  ['9', '未知', { code: '1', name: '待处理' }, false],
])(
  'a target shows the name and colour of its status: status code %s',
  (itemStatus, itemStatusName, status, isStalled) => {
    expect(row({ itemStatus, itemStatusName })).toMatchObject({ status, isStalled })
  },
)

it.each([
  ['2025-01-02 08:00:00', '2025-03-04 18:00:00', '2025-01-02~2025-03-04'],
  ['2025-01-02', undefined, '~'],
])(
  'the planned period of a target shows dates without times: from %s to %s',
  (planStartTime, planEndTime, period) => {
    expect(row({ planStartTime, planEndTime }).period[0]?.value).toBe(period)
  },
)

it.each([
  [null, []],
  ['{', []],
  ['[{"name":"编号","value":"null"},{"name":"客户","value":"甲"}]', ['', '甲']],
  ['[{"name":"预算","value":{"rangeStart":"1","rangeEnd":"5"}}]', ['1 - 5']],
])('a target shows the fields of its record: %s', (businessData, values) => {
  expect(row({ businessData }).fields.map(({ value }) => value)).toEqual(values)
})

it('a target without progress shows 0%', () => {
  expect([-1, undefined, 40].map((progress) => row({ progress }).work.progress)).toEqual([0, 0, 40])
})
