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
    'a button without rules is visible, even if the data of the record is damaged',
    { businessStatusRuleExpression: [] },
    '{',
    true,
  ],
  [
    'a button is visible if the record has an allowed status (statuses stored as text)',
    { businessStatusRuleExpression: '1,2' },
    '{}',
    true,
  ],
  [
    'a button is visible if the record has an allowed status (statuses stored as a list)',
    { businessStatusRuleExpression: ['2'] },
    '{}',
    true,
  ],
  [
    'a button that is allowed for status 12 is hidden for status 2',
    { businessStatusRuleExpression: ['12'] },
    '{}',
    false,
  ],
  [
    'a button is hidden for a status that is not allowed, even if its condition is true',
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
    'a button with a condition is hidden if the data of the record is damaged',
    { businessExpression: '!$item.locked' },
    '{',
    false,
  ],
])('%s', (_, rules, businessData, isShown) => {
  const button = { buttonId: '1002', publicFlag: '0', ...rules }
  expect(buttonRuleCheck(button, { businessStatus: '2', businessData })).toBe(isShown)
})
