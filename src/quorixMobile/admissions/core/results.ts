// Decides what a parent reads about the admission of a child, from the flags that the admission service
// sends.
import type { AdmitResult, BatchAdmitResult } from '../api/responses'
import { convertNumbersToTexts } from './convertNumbersToTexts'

export type PictureKind = 'waiting' | 'closed' | 'missing' | 'admitted' | 'refused'
export interface Remark {
  picture: PictureKind
  text: string
}

const NOT_YET: Remark = { picture: 'waiting', text: '暂未公布录取结果' }
const CLOSED: Remark = { picture: 'closed', text: '录取结果查询通道已关闭' }
const MISSING: Remark = { picture: 'missing', text: '没有查询到您的录取相关信息' }
const PATIENCE: Remark = { picture: 'waiting', text: '还未发布录取结果，请您耐心等待~' }

/** Returns the text that is displayed instead of a result, or undefined if there is a result to show. */
export function remarkInsteadOfResult({ timeResult, ...flags }: AdmitResult): Remark | undefined {
  if (!timeResult?.timeStartFlag) return NOT_YET
  if (timeResult.timeEndFlag) return CLOSED
  if (!flags.enrollFlag) return MISSING
  if (flags.reutlEnrollFlag) return undefined
  return flags.publishStartFlag ? CLOSED : NOT_YET
}

/**
 * The result of one batch (round of admission), or the text that is displayed if the batch has no result for
 * this child.
 */
export interface BatchSection {
  batchNo: string
  result?: BatchAdmitResult
  remark?: Remark
}

export const isAdmitted = ({ admitStatus }: BatchAdmitResult) => admitStatus === '1'

function sectionOf(batchNo: string, isPublished?: boolean, result?: BatchAdmitResult | null): BatchSection {
  if (!isPublished) return { batchNo, remark: PATIENCE }
  // The results of this batch are published, but this child is not among them. That does not mean that the
  // child was rejected.
  return result ? { batchNo, result: convertNumbersToTexts(result) } : { batchNo, remark: MISSING }
}

/**
 * Returns the current batches (rounds of admission) of a first-year plan. There may be several: a child who
 * was rejected in one batch may take part in the next while the earlier result is still displayed.
 */
export function currentBatches(answer: AdmitResult): BatchSection[] {
  // Before its results are published, the first batch has no section: `remarkWithoutCurrentBatch` covers that
  // time.
  const isFirstCurrent = answer.firstBatchEnroll && answer.firstBatchPulish && !answer.firstBatchPulishEnd
  const isSecondCurrent = answer.secondBatchEnroll && !answer.secondBatchPublishEnd
  const isThirdCurrent = answer.thirdBatchEnroll && !answer.thirdBatchPublishEnd
  return [
    ...(isFirstCurrent ? [sectionOf('1', true, answer.firstResult)] : []),
    ...(isSecondCurrent ? [sectionOf('2', answer.secondBatchPublish, answer.secondResult)] : []),
    ...(isThirdCurrent ? [sectionOf('3', answer.thirdBatchPublish, answer.thirdResult)] : []),
  ]
}

/**
 * Returns the text that the result page of a first-year plan shows while there is no current batch (round of
 * admission).
 */
export function remarkWithoutCurrentBatch(answer: AdmitResult): Remark {
  const isFirstToCome = answer.firstBatchEnroll && !answer.firstBatchPulish && !answer.firstBatchPulishEnd
  return isFirstToCome ? PATIENCE : CLOSED
}

/** A transfer to another school has a single result and no batches (rounds of admission). */
export const transferSections = (answer: AdmitResult): BatchSection[] => [
  sectionOf('', answer.firstBatchPulish, answer.firstResult),
]

const nextBatches: Record<string, { next: string; intake?: string }> = {
  1: {
    next: '，请及时关注第二（三）批次的招生信息',
    intake: '进行第二批次招生，将面向本区域内进行招生，请您知悉；',
  },
  2: { next: '，请及时关注第三批次的招生信息', intake: '进行第三批次招生，将面向本市进行招生，请您知悉；' },
}

/**
 * Returns the message for the parent of a rejected child. It names the next batch (round of admission), if
 * there is one. For some schools, a second line says from which area pupils are admitted in the next batch.
 */
export function refusalLines(
  { enrollSchoolName = '', enrollSchoolType }: BatchAdmitResult,
  batchNo: string,
): string[] {
  const { next = '', intake } = nextBatches[batchNo] ?? {}
  const refusal = `您未被${enrollSchoolName}录取${next}`
  return intake && enrollSchoolType === '2'
    ? [refusal, `请注意：如果${enrollSchoolName}${intake}`]
    : [refusal]
}

export const resultRows = (result: BatchAdmitResult): (string | undefined)[][] => [
  ['学生姓名：', result.studentName],
  ['性别：', result.studentSexName],
  [isAdmitted(result) ? '录取学校：' : '报名学校：', result.enrollSchoolName],
  ['证件号：', result.idCard],
  ['出生日期：', result.birthDay],
  ['摇号号码：', result.luckNo || (isAdmitted(result) ? '' : '暂无')],
]

const DONE = '1'

/**
 * Returns what the result page shows for an admitted child: a stamp, a hint, and a button. With the button,
 * the parent confirms that the child will attend the school. The button is hidden after the parent has
 * confirmed, or after the child has reported at the school.
 */
export function checkInDisplayOf({ checkInStatus, resultValidationStatus }: BatchAdmitResult): {
  stamp: string | undefined
  showsHint: boolean
  canConfirm: boolean
} {
  const hasArrived = checkInStatus === DONE
  const isConfirmed = resultValidationStatus === DONE
  return {
    stamp: hasArrived ? '已报到' : isConfirmed ? '已确认' : undefined,
    showsHint: !isConfirmed,
    canConfirm: !isConfirmed && !hasArrived,
  }
}
