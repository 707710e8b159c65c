import { expect, test } from 'vitest'
import { chatAvatarText } from './chatAvatarText'
import { readPairs } from './readPairs'

test.each([
  ['7', 'a', '云'],
  ['5', 'a', '云'],
  ['4', 'a', '群'],
  ['6', 'a', '聚'],
  ['1', 'default-group', '云'],
  ['5', 'default-group', '群'],
  ['6', 'default-group', '群'],
])(
  'a conversation without a photo shows a single character instead (type %s, id %s): %s',
  (sessionType, sessionId, badge) => {
    expect(chatAvatarText({ sessionType, sessionId, sessionName: '云栖' })).toBe(badge)
  },
)

test.each(['', '{', '{"key":"a"}', null])(
  'a damaged or missing form is displayed without fields: %j',
  (text) => {
    expect(readPairs(text)).toEqual([])
  },
)

test('numbers, lists and objects in a stored form are converted to plain text', () => {
  const stored = [
    { key: '数量', value: 0 },
    null,
    { key: '方式', value: ['上门', '电话'] },
    { key: '附件', value: {} },
  ]
  expect(readPairs(JSON.stringify(stored)).map(({ value }) => value)).toEqual(['0', '上门,电话', ''])
})

test('the files of a report are shown with their names', () => {
  const files = [
    { id: 'file-1', name: '报价.pdf' },
    { id: 'file-2', name: '图纸.dwg' },
  ]
  const stored = [JSON.stringify(files), '--'].map((value) => ({ key: '附件', value, type: 'file' }))
  expect(readPairs(JSON.stringify(stored)).map(({ value }) => value)).toEqual(['报价.pdf、图纸.dwg', '--'])
})
