// First-year and transfer plans have the same pages. This is all that differs.
import * as api from '../api/admissionsApi'
import type { AdmitResult } from '../api/answers'
import { planNames, type FamilyName } from '../core/plans'
import { currentBatches, isAdmitted, transferSections, type BatchSection } from '../core/results'

interface Family {
  getResult: (planType: string) => Promise<{ data: AdmitResult }>
  getDeadline: (batchNo: string, planType: string) => Promise<{ data: string }>
  sectionsOf: (answer: AdmitResult) => BatchSection[]
  /** Names the grade beside the school. */
  showsGrade?: boolean
  /** The parent confirms here that the child will come. */
  hasCheckIn?: boolean
  /** What becomes of a place that nobody takes up. */
  forfeit: string
}

export const families: Record<FamilyName, Family> = {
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

/** In one line, because all but the first of several results lie below the screen. */
export const overviewOf = (sections: BatchSection[]) =>
  sections.map((section) => (batchNames[section.batchNo] ?? '') + wordFor(section)).join('，')

export const headingOf = (family: FamilyName, planType: string, batchNo: string) =>
  `${planNames[family][planType === '1' ? 1 : 0]}${batchNames[batchNo] ?? ''}录取结果`
