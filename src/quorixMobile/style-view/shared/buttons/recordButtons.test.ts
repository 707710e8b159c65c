import { expect, test } from 'vitest'
import { buttonRuleCheck, type RecordButton } from './recordButtons'

test.each<[string, Partial<RecordButton>, string, boolean]>([
  ['a public button, whatever its rules', { publicFlag: '1', businessExpression: '$item.a.b' }, '{}', true],
  ['no rules, even over unreadable values', { businessStatusRuleExpression: [] }, '{', true],
  ['the status in a text', { businessStatusRuleExpression: '1,2' }, '{}', true],
  ['the status in a list', { businessStatusRuleExpression: ['2'] }, '{}', true],
  ['another status in a list', { businessStatusRuleExpression: ['12'] }, '{}', false],
  [
    'another status before a true condition',
    { businessStatusRuleExpression: '3', businessExpression: '1' },
    '{}',
    false,
  ],
  ['a condition that holds', { businessExpression: '$item.sum > 5' }, '{"sum":6}', true],
  ['one that does not', { businessExpression: '$item.sum > 5' }, '{"sum":5}', false],
  ['one that fails', { businessExpression: '$item.a.b' }, '{}', false],
  ['unreadable values', { businessExpression: '!$item.locked' }, '{', false],
])('%s', (_, rules, businessData, isShown) => {
  const button = { buttonId: '1002', publicFlag: '0', ...rules }
  expect(buttonRuleCheck(button, { businessStatus: '2', businessData })).toBe(isShown)
})
