// Parents sign a child up for the first year at a school, or for a transfer to another school. Both use the
// same result pages. `planFamilies` contains all differences between the two.
import * as api from '../api/admissionsApi'
import type { AdmitResult } from '../api/responses'
import { planNames, type PlanFamily } from '../core/plans'
import { currentBatches, isAdmitted, transferSections, type BatchSection } from '../core/results'

interface Family {
  getResult: (planType: string) => Promise<{ data: AdmitResult }>
  getDeadline: (batchNo: string, planType: string) => Promise<{ data: string }>
  sectionsOf: (answer: AdmitResult) => BatchSection[]
  /** If set, the grade is displayed after the name of the school. */
  showsGrade?: boolean
  /** If set, the parent can confirm on the result page that the child will attend the school. */
  hasCheckIn?: boolean
  /**
   * The end of the note about the deadline. It says what the child loses by not reporting at the school in
   * time.
   */
  forfeit: string
}

export const planFamilies: Record<PlanFamily, Family> = {
  firstYear: {
    getResult: api.getAdmitResult,
    getDeadline: api.getCheckInEndTime,
    sectionsOf: currentBatches,
    hasCheckIn: true,
    forfeit: '视为自动放弃入学资格，不能再进行本年度各批次的民办学校报名。',
  },
  transfer: {
    getResult: api.getTransferAdmitResult,
    getDeadline: (_, planType) => api.getTransferCheckInEndTime(planType),
    sectionsOf: transferSections,
    showsGrade: true,
    forfeit: '视为自动放弃入学资格。',
  },
}

const batchNames: Record<string, string> = { 1: '第一批次', 2: '第二批次', 3: '第三批次' }

const wordFor = ({ result }: BatchSection) =>
  result ? (isAdmitted(result) ? '已录取' : '未录取') : '暂无结果'

/**
 * Returns the results of all batches (rounds of admission) in one line. The page shows this line at the top,
 * because only the first result fits on the screen.
 */
export const batchResultsInOneLine = (sections: BatchSection[]): string =>
  sections.map((section) => (batchNames[section.batchNo] ?? '') + wordFor(section)).join('，')

export const headingOf = (family: PlanFamily, planType: string, batchNo: string): string =>
  `${planNames[family][planType === '1' ? 1 : 0]}${batchNames[batchNo] ?? ''}录取结果`
