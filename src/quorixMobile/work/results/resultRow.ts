import { readPairs } from '@/quorixMobile/foundation/work/readPairs'
import { overdueDaysText } from '@/quorixMobile/foundation/work/taskRules'
import { recordToWorkRef } from '../core/workRef'
import type { WorkResultItem } from '../types/result'

const NOTHING = '暂无'

/**
 * Converts a work result into a row with all texts that the list shows. This is done when the result is
 * loaded, and not whenever the list is rendered.
 */
export const toResultRow = (result: WorkResultItem) => ({
  id: result.reportId,
  // A result is stored as a record, so its chat and its comments belong to that record.
  work: recordToWorkRef(result.businessId, result.menuId, result.reportId),
  typeName: result.businessTypeName || '报告',
  content: result.reportContent || NOTHING,
  authorship: `汇报人：${result.identityName || NOTHING}，创建时间：${result.createDate ?? ''}`,
  projectName: result.projectName || NOTHING,
  targetPath: result.targetPath || NOTHING,
  fields: readPairs(result.formDataJson).map(({ key, value }) => ({
    key,
    value: value && value !== 'null' ? value : NOTHING,
  })),
  overdue: overdueDaysText(result),
})

export type ResultRow = ReturnType<typeof toResultRow>
