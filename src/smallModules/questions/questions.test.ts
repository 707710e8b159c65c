import { expect, test } from 'vitest'
import { answerText, firstMissing, hasAnswer, readQuestions, type Question } from './questions'

const choices = [
  { label: '全职', value: '1' },
  { label: '兼职', value: '2' },
  { label: '全职', value: '3' },
  { label: '不限', value: 0 },
]

const question = (type: Question['type'], fieldValue?: Question['fieldValue']): Question => ({
  type,
  name: type,
  options: { required: true, options: choices },
  fieldValue,
})

test.each<[Question['type'], Question['fieldValue'], string]>([
  ['input', '0071', '0071'],
  ['textarea', '三年经验', '三年经验'],
  ['radio', '2', '兼职'],
  ['radio', '9', '9'],
  ['select', '1', '全职'],
  ['radio', 0, '不限'],
  ['checkbox', [2, 0], '兼职、不限'],
  ['checkbox', ['1', '2'], '全职、兼职'],
  ['date', '2020-01-05', '2020-01-05'],
])('each type of answer is displayed as text (%s, %j: "%s")', (type, value, text) => {
  expect(answerText(question(type, value))).toBe(text)
  expect([hasAnswer(question(type, value)), firstMissing([question(type, value)])]).toEqual([true, undefined])
})

test('a required question without an answer counts as missing', () => {
  for (const nothing of ['', [], undefined]) expect(hasAnswer(question('checkbox', nothing))).toBe(false)
  const optional = { ...question('input'), options: undefined }
  expect(firstMissing([optional, question('date', ''), question('checkbox', [])])?.name).toBe('date')
})

test.each([undefined, '', '{}', 'null', '[{"type"'])(
  'an empty or invalid questionnaire contains no questions: %j',
  (text) => {
    expect(readQuestions(text)).toEqual([])
  },
)
