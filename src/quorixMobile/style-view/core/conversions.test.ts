import { expect, it } from 'vitest'
import { fieldValueToParam } from './fieldValueToParam'
import { addUnit, toPx } from './sizes'

it.each([
  [0, '', '0px'],
  ['0', '0px', '0px'],
  [20, '20px', '20px'],
  ['100%', '100%', '100%'],
  [undefined, '', ''],
])('sizes are converted to CSS text: %j', (size, byToPx, byAddUnit) => {
  expect([toPx(size), addUnit(size)]).toEqual([byToPx, byAddUnit])
})

it.each([
  [undefined, 'a', ''],
  ['switch', undefined, '0'],
  ['number', 0, ''],
  ['number', 7, 7],
  ['date', ['2025-01-01', '2025-01-02'], '2025-01-01,2025-01-02'],
  ['user', [{ identityId: 'a' }, {}, { identityId: 'a' }], 'a,a'],
  ['user', 'not a list', ''],
  [
    'associationinput',
    [
      { type: '电话', value: '' },
      { type: '邮箱', value: 'a@b' },
    ],
    '邮箱:a@b',
  ],
  ['fileupload', [{ fileId: 'f1', id: 'x' }, { id: 'f2' }], 'f1,f2'],
  ['provinceCityArea', { value: ['33', '3301'] }, '33,3301'],
  ['provinceCityArea', {}, ''],
  ['businessgroup', [{ groupId: 'g' }], 'g'],
])('form values are converted to link parameters (%s): %j', (type, value, parameter) => {
  expect(fieldValueToParam(type, value)).toBe(parameter)
})
