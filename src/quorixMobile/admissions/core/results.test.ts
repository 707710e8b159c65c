import { expect, test } from 'vitest'
import type { AdmitResult, BatchAdmitResult } from '../api/responses'
import {
  checkInDisplayOf,
  currentBatches,
  isAdmitted,
  refusalLines,
  remarkInsteadOfResult,
  remarkWithoutCurrentBatch,
  resultRows,
  transferSections,
} from './results'

const inTime = { timeStartFlag: true, timeEndFlag: false }
const patience = '还未发布录取结果，请您耐心等待~'
const missing = '没有查询到您的录取相关信息'
const closed = '录取结果查询通道已关闭'

test.each<[string, AdmitResult, string | undefined]>([
  [
    'before the query period, whatever else is set',
    { enrollFlag: true, reutlEnrollFlag: true },
    '暂未公布录取结果',
  ],
  [
    'after the query period',
    { timeResult: { timeStartFlag: true, timeEndFlag: true }, reutlEnrollFlag: true },
    closed,
  ],
  ['the child was not signed up', { timeResult: inTime, reutlEnrollFlag: true }, missing],
  [
    'nothing, because there is a result',
    { timeResult: inTime, enrollFlag: true, reutlEnrollFlag: true },
    undefined,
  ],
  [
    'results are published, but none for this child',
    { timeResult: inTime, enrollFlag: true, publishStartFlag: true },
    closed,
  ],
  ['results are not published yet', { timeResult: inTime, enrollFlag: true }, '暂未公布录取结果'],
])('the page says why there is no admission result (%s)', (_, answer, text) =>
  expect(remarkInsteadOfResult(answer)?.text).toBe(text),
)

const one = { admitId: 'one' }
const two = { admitId: 'two' }

test.each<[string, AdmitResult, [batchNo: string, outcome: string][]]>([
  [
    'first batch is published',
    { firstBatchEnroll: true, firstBatchPulish: true, firstResult: one },
    [['1', 'one']],
  ],
  [
    'first batch has ended',
    { firstBatchEnroll: true, firstBatchPulish: true, firstBatchPulishEnd: true },
    [],
  ],
  ['second batch is not published yet', { secondBatchEnroll: true, secondResult: two }, [['2', patience]]],
  [
    'third batch is published, but without this child',
    { thirdBatchEnroll: true, thirdBatchPublish: true },
    [['3', missing]],
  ],
  [
    'first and second batch are both current',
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
])('the page shows the results of all current admission batches (%s)', (_, answer, sections) => {
  const shown = currentBatches(answer).map(({ batchNo, result, remark }) => [
    batchNo,
    result?.admitId ?? remark?.text,
  ])
  expect(shown).toEqual(sections)
})

test('the page shows a message instead of results if there is no current admission batch', () => {
  expect(remarkWithoutCurrentBatch({ firstBatchEnroll: true }).text).toBe(patience)
  expect(
    remarkWithoutCurrentBatch({ firstBatchEnroll: true, firstBatchPulish: true, firstBatchPulishEnd: true })
      .text,
  ).toBe(closed)
  expect(remarkWithoutCurrentBatch({}).text).toBe(closed)
})

test('a transfer pupil without a result is not shown as rejected', () => {
  expect(transferSections({ firstBatchPulish: true })).toMatchObject([{ remark: { text: missing } }])
  expect(transferSections({})).toMatchObject([{ remark: { text: patience } }])
})

test('the message that a child was not admitted mentions the next admission batch', () => {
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

test('a child is shown as admitted even if the server sends the status as a number', () => {
  const numbers = { admitId: 'one', admitStatus: 1, resultValidationStatus: 1 } as unknown as BatchAdmitResult
  const [section] = transferSections({ firstBatchPulish: true, firstResult: numbers })
  expect(isAdmitted(section!.result!)).toBe(true)
  expect(checkInDisplayOf(section!.result!).stamp).toBe('已确认')
})

test('a missing lottery number is shown as "暂无" only if the child was not admitted', () => {
  expect(resultRows({ admitId: '1', admitStatus: '1' }).at(-1)).toEqual(['摇号号码：', ''])
  expect(resultRows({ admitId: '1' }).at(-1)).toEqual(['摇号号码：', '暂无'])
})

test.each([
  ['', '', { stamp: undefined, showsHint: true, canConfirm: true }],
  ['', '1', { stamp: '已确认', showsHint: false, canConfirm: false }],
  ['1', '', { stamp: '已报到', showsHint: true, canConfirm: false }],
  ['1', '1', { stamp: '已报到', showsHint: false, canConfirm: false }],
])(
  'the page shows whether parents can still confirm a school place: checked in "%s", confirmed "%s"',
  (checkInStatus, resultValidationStatus, state) =>
    expect(checkInDisplayOf({ admitId: '1', checkInStatus, resultValidationStatus })).toEqual(state),
)
