import { expect, test } from 'vitest'
import { calculate, evalItemCondition } from './evaluate'

const item = {
  status: '2',
  amount: 120,
  tags: ['a'],
  owner: { name: '王芳' },
  'odd key': true,
  none: null,
  total: 3 * 16.1,
  unpaid: 3 * 16.1 - 48.3,
}

test.each([
  '',
  '$item.status == 2',
  `$item.status === "2" && $item['odd key']`,
  '$item.owner.name + "!" == \'王芳!\'',
  '$item.amount - 20 * 2 >= 80 && $item.amount % 7 == 1',
  'true || false && false',
  '!$item.missing && $item.none == null',
  '$item.tags.length > 0 && $item.tags[0] != "b"',
  '$item.amount > 100 || $item.missing.name',
  '1 < 2 == true',
  '-$item.amount < +"0"',
  '48.3 >= $item.total && $item.total === 48.3 && !$item.unpaid',
  '$item.total - 48.2 == 0.1 && $item.total != 48.31 && "48.30" == $item.total',
  '"a\\"b" == \'a"b\'',
])('a condition is true if it matches the record: %s', (expression) =>
  expect(evalItemCondition(expression, item)).toBe(true),
)

test.each([
  '$item.status === 2',
  '$item.missing.name != 1',
  '!$item.none.name',
  '$item.constructor',
  '$item.__proto__',
  '$item["to" + "String"]',
  'window',
  'true || window',
  '$item.owner.name.trim()',
  '$item.amount = 1',
  '012 == 12',
  '(true',
  'true true',
  '('.repeat(50_000),
])('a condition is true only if it is valid and matches the record (row %#)', (expression) =>
  expect(evalItemCondition(expression, item)).toBe(false),
)

test.each([
  ['5--3', 8],
  ['10-2-3', 5],
  ['8/4/2', 1],
  [' (1+2) * -.5e1', -15],
  ['0.1+0.2', 0.30000000000000004],
  ...['', '0/0', '2 3', '2%3', '012', '1+', '(1', '"1"+1', 'true', '1<2', '!0', '1[0]'].map((text) => [
    text,
    '',
  ]),
] as [string, number | ''][])(
  'calculate returns the result of a valid calculation, otherwise an empty text: "%s" gives %j',
  (text, result) => expect(calculate(text)).toBe(result),
)
