import { expect, test } from 'vitest'
import { asText } from './asText'

test.each([
  [[{ 金额: 5 }, { 金额: 7 }, {}], '3项'],
  [['上门', 8, null], '上门,8,'],
  [[], ''],
  [{}, ''],
])(
  'a table in a text is shown as the number of its rows, and a list of texts as these texts: %j',
  (value, text) => {
    expect(asText(value)).toBe(text)
  },
)
