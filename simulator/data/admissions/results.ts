// Sample results of school admissions: one for each state that the result pages can show to parents.
import type { AdmitResult, BatchAdmitResult } from '@/quorixMobile/admissions/api/responses'
import { resultPublicationDay } from './plans'

type PlanFamily = 'firstYear' | 'transfer'
interface Outcome extends Omit<BatchAdmitResult, 'admitId'> {
  enrollSchoolName: string
}
interface ResultSample extends Omit<AdmitResult, 'firstResult' | 'secondResult' | 'thirdResult'> {
  /** The label of this sample on the phone's home screen. It says what the page shows. */
  name: string
  pupil: string
  family: PlanFamily
  planType: string
  /**
   * Before this day, the page says that results cannot be queried yet. If undefined, they can be queried
   * immediately.
   */
  publicationDay?: string
  firstResult?: Outcome
  secondResult?: Outcome
}

/**
 * The flags that the server sends when two things are true: the pupil has signed up for a plan, and the
 * results can be queried.
 */
const open = {
  timeResult: { timeStartFlag: true, timeEndFlag: false },
  enrollFlag: true,
  reutlEnrollFlag: true,
  publishStartFlag: true,
}
const firstBatch = { ...open, firstBatchEnroll: true, firstBatchPulish: true }
const admitted = { admitStatus: '1', luckNo: '0386' }
const refused = { admitStatus: '2', enrollSchoolType: '2' }

export const admissionResults: ResultSample[] = [
  {
    ...firstBatch,
    name: '已录取',
    pupil: 'pupil-admitted',
    family: 'firstYear',
    planType: '0',
    firstResult: { ...admitted, enrollSchoolName: '江城临江实验小学' },
  },
  {
    ...firstBatch,
    name: '已确认报到',
    pupil: 'pupil-passport',
    family: 'firstYear',
    planType: '1',
    firstResult: { ...admitted, enrollSchoolName: '江城外国语学校', resultValidationStatus: '1' },
  },
  {
    ...firstBatch,
    name: '已到校报到',
    pupil: 'pupil-old-number',
    family: 'firstYear',
    planType: '0',
    firstResult: {
      ...admitted,
      enrollSchoolName: '江城明德实验小学',
      resultValidationStatus: '1',
      checkInStatus: '1',
    },
  },
  {
    ...firstBatch,
    name: '未录取',
    pupil: 'pupil-passport',
    family: 'firstYear',
    planType: '0',
    firstResult: { ...refused, enrollSchoolName: '江城临江实验小学' },
  },
  {
    ...firstBatch,
    name: '两个批次',
    pupil: 'pupil-middle',
    family: 'firstYear',
    planType: '1',
    secondBatchEnroll: true,
    secondBatchPublish: true,
    firstResult: { ...refused, enrollSchoolName: '江城外国语学校', luckNo: '1207' },
    secondResult: { ...admitted, enrollSchoolName: '江城南湖中学' },
  },
  {
    ...firstBatch,
    name: '未录取并等待第二批次',
    pupil: 'pupil-late',
    family: 'firstYear',
    planType: '1',
    secondBatchEnroll: true,
    firstResult: { ...refused, enrollSchoolName: '江城外国语学校' },
  },
  {
    ...open,
    name: '等待第二批次发布',
    pupil: 'pupil-old-number',
    family: 'firstYear',
    planType: '1',
    secondBatchEnroll: true,
  },
  {
    ...firstBatch,
    name: '批次已结束',
    pupil: 'pupil-without-type',
    family: 'firstYear',
    planType: '0',
    firstBatchPulishEnd: true,
  },
  {
    ...firstBatch,
    name: '已发布但无结果',
    pupil: 'pupil-without-type',
    family: 'firstYear',
    planType: '1',
  },
  {
    ...open,
    name: '没有报名记录',
    pupil: 'pupil-late',
    family: 'firstYear',
    planType: '0',
    enrollFlag: false,
  },
  {
    name: '查询未开始',
    pupil: 'pupil-first',
    family: 'firstYear',
    planType: '1',
    timeResult: { timeStartFlag: false, timeEndFlag: false },
    enrollFlag: true,
  },
  {
    name: '查询已关闭',
    pupil: 'pupil-middle',
    family: 'firstYear',
    planType: '0',
    timeResult: { timeStartFlag: true, timeEndFlag: true },
    enrollFlag: true,
  },
  {
    ...open,
    name: '转学已录取',
    pupil: 'pupil-transfer',
    family: 'transfer',
    planType: '0',
    firstBatchPulish: true,
    firstResult: { ...admitted, enrollSchoolName: '江城滨湖小学', enrollSchoolGradeName: '四年级' },
  },
  {
    ...open,
    name: '转学未录取',
    pupil: 'pupil-middle-transfer',
    family: 'transfer',
    planType: '1',
    firstBatchPulish: true,
    firstResult: { ...refused, enrollSchoolName: '江城南湖中学', enrollSchoolGradeName: '八年级' },
  },
  { ...open, name: '转学未发布', pupil: 'pupil-transfer', family: 'transfer', planType: '1' },
]

interface SignedUp extends Pick<ResultSample, 'pupil' | 'family' | 'planType'> {
  batchNo?: string
  enrollSchoolName: string
  enrollSchoolGradeName?: string
}

/**
 * Creates a result after parents have signed up a pupil: the chosen school admits the pupil. The new result
 * replaces the earlier one for the same plan. Parents can see it from the publication day on.
 */
export function admitAfterSignUp(results: ResultSample[], signedUp: SignedUp) {
  const { pupil, family, planType, batchNo, enrollSchoolName, enrollSchoolGradeName } = signedUp
  const outcome = { ...admitted, enrollSchoolName, enrollSchoolGradeName }
  const earlier = results.findIndex(
    (one) => one.pupil === pupil && one.family === family && one.planType === planType,
  )
  if (earlier >= 0) results.splice(earlier, 1)
  const inBatch =
    batchNo === '2'
      ? { secondBatchEnroll: true, secondBatchPublish: true, secondResult: outcome }
      : { firstBatchEnroll: true, firstBatchPulish: true, firstResult: outcome }
  const name = '按报名录取'
  results.push({ ...open, name, pupil, family, planType, publicationDay: resultPublicationDay(), ...inBatch })
}
