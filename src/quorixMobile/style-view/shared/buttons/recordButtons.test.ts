import { expect, test } from 'vitest'
import { buttonRuleCheck, type RecordButton } from './recordButtons'

test.each<[string, Partial<RecordButton>, string, boolean]>([
  [
    'a public button is visible, whatever its rules are',
    { publicFlag: '1', businessExpression: '$item.a.b' },
    '{}',
    true,
  ],
  [
    'a button without rules is visible, even if the record is unreadable',
    { businessStatusRuleExpression: [] },
    '{',
    true,
  ],
  [
    'a button is visible if the status of the record is in the text of allowed statuses',
    { businessStatusRuleExpression: '1,2' },
    '{}',
    true,
  ],
  [
    'a button is visible if the status of the record is in the list of allowed statuses',
    { businessStatusRuleExpression: ['2'] },
    '{}',
    true,
  ],
  [
    'a button is hidden if the list of allowed statuses contains only a similar status',
    { businessStatusRuleExpression: ['12'] },
    '{}',
    false,
  ],
  [
    'a button is hidden if the record has another status, even if the condition is true',
    { businessStatusRuleExpression: '3', businessExpression: '1' },
    '{}',
    false,
  ],
  [
    'a button is visible if its condition is true',
    { businessExpression: '$item.sum > 5' },
    '{"sum":6}',
    true,
  ],
  [
    'a button is hidden if its condition is false',
    { businessExpression: '$item.sum > 5' },
    '{"sum":5}',
    false,
  ],
  ['a button is hidden if its condition throws an error', { businessExpression: '$item.a.b' }, '{}', false],
  [
    'a button with a condition is hidden if the record is unreadable',
    { businessExpression: '!$item.locked' },
    '{',
    false,
  ],
])('%s', (_, rules, businessData, isShown) => {
  const button = { buttonId: '1002', publicFlag: '0', ...rules }
  expect(buttonRuleCheck(button, { businessStatus: '2', businessData })).toBe(isShown)
})
