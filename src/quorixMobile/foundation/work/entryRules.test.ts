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

test('numbers, lists, ranges and tables in a stored form are converted to plain text', () => {
  const stored = [
    { key: '数量', value: 0 },
    null,
    { key: '方式', value: ['上门', '电话'] },
    { key: '附件', value: {} },
    { key: '服务时间', value: { rangeStart: '2027-03-01', rangeEnd: '2027-03-05' } },
    { key: '费用明细', value: [{ 金额: 5 }, { 金额: 7 }] },
  ]
  const texts = ['0', '上门,电话', '', '2027-03-01 - 2027-03-05', '2项']
  expect(readPairs(JSON.stringify(stored)).map(({ value }) => value)).toEqual(texts)
})

test('the files of a report are shown with their names', () => {
  const files = [
    { id: 'file-1', name: '报价.pdf' },
    { id: 'file-2', name: '图纸.dwg' },
  ]
  const stored = [JSON.stringify(files), '--'].map((value) => ({ key: '附件', value, type: 'file' }))
  expect(readPairs(JSON.stringify(stored)).map(({ value }) => value)).toEqual(['报价.pdf、图纸.dwg', '--'])
})
