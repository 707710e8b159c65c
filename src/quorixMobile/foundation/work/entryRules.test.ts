import { expect, test } from 'vitest'
import { chatBadge } from './chatBadge'
import { readPairs } from './readPairs'

test.each([
  ['7', 'a', '云'],
  ['5', 'a', '云'],
  ['4', 'a', '群'],
  ['6', 'a', '聚'],
  ['1', 'default-group', '云'],
  ['5', 'default-group', '群'],
  ['6', 'default-group', '群'],
])('a conversation of type %s with the id %s has the badge %s', (sessionType, sessionId, badge) => {
  expect(chatBadge({ sessionType, sessionId, sessionName: '云栖' })).toBe(badge)
})

test.each(['', '{', '{"key":"a"}', null])('the stored text %j has no pairs', (text) => {
  expect(readPairs(text)).toEqual([])
})

test('odd values of a stored form become plain texts', () => {
  const stored = [
    { key: '数量', value: 0 },
    null,
    { key: '方式', value: ['上门', '电话'] },
    { key: '附件', value: {} },
  ]
  expect(readPairs(JSON.stringify(stored)).map(({ value }) => value)).toEqual(['0', '上门,电话', ''])
})
