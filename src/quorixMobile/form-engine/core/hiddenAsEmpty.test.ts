import { expect, it } from 'vitest'
import { isHiddenAsEmpty } from './hiddenAsEmpty'
import type { FormView } from './visibility'

it.each<[string, unknown, boolean]>([
  ['businessinput', { businessId: 'b1' }, false],
  ['businessinput', { businessName: '只剩名称' }, true],
  ['provinceCityArea', { label: ['浙江省'], value: ['330000'] }, false],
  ['provinceCityArea', { label: [], value: [] }, true],
  ['baiduMap', { locationName: '西湖' }, false],
  ['evaluate', { content: '很好', comment: [] }, false],
  ['businessobject', { name: '手填的对象' }, false],
  ['daterange', { rangeStart: '' }, true],
  ['daterange', { rangeStart: '2024-05-01', rangeEnd: '2024-05-05' }, false],
  ['numberrange', { rangeStart: '', rangeEnd: '35' }, false],
])('a read-only form hides empty fields (type %s, value %j, hidden: %s)', (type, value, expected) => {
  const data = { list: [], config: { mobileNullHide: true } }
  const form = { data, addorquery: 'query', models: { one: value } } as unknown as FormView
  expect(isHiddenAsEmpty({ type, key: 'k', model: 'one', options: {} }, form)).toBe(expected)
})
