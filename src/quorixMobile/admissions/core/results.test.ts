import { expect, test } from 'vitest'
import type { AdmitResult, BatchAdmitResult } from '../api/answers'
import {
  checkInOf,
  currentBatches,
  isAdmitted,
  refusalLines,
  remarkOn,
  remarkWithoutBatch,
  resultRows,
  transferSections,
} from './results'

const inTime = { timeStartFlag: true, timeEndFlag: false }
const patience = '还未发布录取结果，请您耐心等待~'
const missing = '没有查询到您的录取相关信息'
const closed = '录取结果查询通道已关闭'

test.each<[string, AdmitResult, string | undefined]>([
  [
    'before the period, whatever else is set',
    { enrollFlag: true, reutlEnrollFlag: true },
    '暂未公布录取结果',
  ],
  [
    'after the period',
    { timeResult: { timeStartFlag: true, timeEndFlag: true }, reutlEnrollFlag: true },
    closed,
  ],
  ['without a sign-up', { timeResult: inTime, reutlEnrollFlag: true }, missing],
  ['with a result', { timeResult: inTime, enrollFlag: true, reutlEnrollFlag: true }, undefined],
  ['published, without one', { timeResult: inTime, enrollFlag: true, publishStartFlag: true }, closed],
  ['not published', { timeResult: inTime, enrollFlag: true }, '暂未公布录取结果'],
])('a query %s', (_, answer, text) => expect(remarkOn(answer)?.text).toBe(text))

const one = { admitId: 'one' }
const two = { admitId: 'two' }

test.each<[string, AdmitResult, [batchNo: string, outcome: string][]]>([
  ['the first batch', { firstBatchEnroll: true, firstBatchPulish: true, firstResult: one }, [['1', 'one']]],
  [
    'the first batch, ended',
    { firstBatchEnroll: true, firstBatchPulish: true, firstBatchPulishEnd: true },
    [],
  ],
  ['a batch to come', { secondBatchEnroll: true, secondResult: two }, [['2', patience]]],
  ['a batch without this child', { thirdBatchEnroll: true, thirdBatchPublish: true }, [['3', missing]]],
  [
    'a refusal and the batch after it',
    {
      firstBatchEnroll: true,
      firstBatchPulish: true,
      firstResult: one,
      secondBatchEnroll: true,
      secondBatchPublish: true,
      secondResult: two,
    },
    [
      ['1', 'one'],
      ['2', 'two'],
    ],
  ],
])('the current batches: %s', (_, answer, sections) => {
  const shown = currentBatches(answer).map(({ batchNo, result, remark }) => [
    batchNo,
    result?.admitId ?? remark?.text,
  ])
  expect(shown).toEqual(sections)
})

test('without a current batch a child waits for the first one, or is too late', () => {
  expect(remarkWithoutBatch({ firstBatchEnroll: true }).text).toBe(patience)
  expect(
    remarkWithoutBatch({ firstBatchEnroll: true, firstBatchPulish: true, firstBatchPulishEnd: true }).text,
  ).toBe(closed)
  expect(remarkWithoutBatch({}).text).toBe(closed)
})

test('nobody is refused by a transfer result that does not exist', () => {
  expect(transferSections({ firstBatchPulish: true })).toMatchObject([{ remark: { text: missing } }])
  expect(transferSections({})).toMatchObject([{ remark: { text: patience } }])
})

test('a refusal names the next batch, and its intake for some schools', () => {
  const school = { admitId: '1', enrollSchoolName: '临江小学', enrollSchoolType: '2' }
  expect(refusalLines(school, '1')).toEqual([
    '您未被临江小学录取，请及时关注第二（三）批次的招生信息',
    '请注意：如果临江小学进行第二批次招生，将面向本区域内进行招生，请您知悉；',
  ])
  expect(refusalLines({ ...school, enrollSchoolType: '1' }, '2')).toEqual([
    '您未被临江小学录取，请及时关注第三批次的招生信息',
  ])
  expect(refusalLines(school, '3')).toEqual(['您未被临江小学录取'])
})

test('a child whose codes come as numbers is admitted all the same', () => {
  const numbers = { admitId: 'one', admitStatus: 1, resultValidationStatus: 1 } as unknown as BatchAdmitResult
  const [section] = transferSections({ firstBatchPulish: true, firstResult: numbers })
  expect(isAdmitted(section!.result!)).toBe(true)
  expect(checkInOf(section!.result!).stamp).toBe('已确认')
})

test('a missing lottery number reads differently for the admitted and the refused', () => {
  expect(resultRows({ admitId: '1', admitStatus: '1' }).at(-1)).toEqual(['摇号号码：', ''])
  expect(resultRows({ admitId: '1' }).at(-1)).toEqual(['摇号号码：', '暂无'])
})

test.each([
  ['', '', { stamp: undefined, showsHint: true, canConfirm: true }],
  ['', '1', { stamp: '已确认', showsHint: false, canConfirm: false }],
  ['1', '', { stamp: '已报到', showsHint: true, canConfirm: false }],
  ['1', '1', { stamp: '已报到', showsHint: false, canConfirm: false }],
])('check-in "%s", confirmation "%s"', (checkInStatus, resultValidationStatus, state) =>
  expect(checkInOf({ admitId: '1', checkInStatus, resultValidationStatus })).toEqual(state),
)
