import { expect, it } from 'vitest'
import type { WidgetOptions } from './types'
import { isShown, type FormView } from './visibility'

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
