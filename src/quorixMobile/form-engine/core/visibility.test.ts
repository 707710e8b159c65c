import { expect, it } from 'vitest'
import type { WidgetOptions } from './types'
import { isHiddenAsEmpty, isShown, type FormView } from './visibility'

const hidden = { displayFields: { name_1: false } }

it.each<[string, WidgetOptions, Partial<FormView>, boolean]>([
  ['input', { isShowDetail: true }, { addorquery: 'query', hideModels: ['name_1'] }, false],
  ['input', {}, { hideModels: ['name_12'] }, true],
  ['input', {}, { hideModels: 'name_12' }, false],
  ['input', { hideDetails: true }, {}, true],
  ['input', { hideDetails: true }, { editFlag: true }, false],
  ['input', { isShowEdit: true }, hidden, false],
  ['input', { isShowEdit: true }, { ...hidden, editFlag: true }, true],
  ['grid', { isShowEdit: true }, { ...hidden, editFlag: true }, false],
  ['grid', { isShowDetail: true }, hidden, false],
  ['grid', { isShowDetail: true }, { ...hidden, addorquery: 'query' }, true],
])(
  'the settings of the field and of the form decide whether the field is visible: %s, %j, %j, %s',
  (type, options, view, expected) => {
    const form: FormView = {
      data: { list: [], config: {} },
      addorquery: 'add',
      editFlag: false,
      hideModels: '',
      displayFields: { name_1: true },
      models: {},
      ...view,
    }
    expect(isShown({ type, key: 'k', model: 'name_1', options }, form)).toBe(expected)
  },
)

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
