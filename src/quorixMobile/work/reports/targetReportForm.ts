import { nullRestoringReplacer } from '@/common/json'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { readAndTrustDefinition } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { getApprovalFormJson } from '@/quorixMobile/foundation/api/approvalApi'
import { getReportTypeList } from '@/quorixMobile/foundation/api/taskReportApi'
import type { FormInput } from '@/quorixMobile/foundation/types/record'
import type { TargetReport, TaskReportType } from '@/quorixMobile/foundation/types/report'
import type { ReportFormSetting } from './useReportForm'

/**
 * Settings for the page on which the user writes a report on a target. The server does not store reports on
 * targets as records. It stores the values together with the definition of the form.
 */
export const targetReportSetting = (categoryId: string): ReportFormSetting => ({
  loadTypes: () => getReportTypeList(categoryId),
  async loadForm({ formDefineId }) {
    const { data } = await getApprovalFormJson(formDefineId ?? '')
    return { definition: readAndTrustDefinition(data) }
  },
  startsWithFirst: true,
  savesAgain: true,
})

/** The key of the form field for the time that the work has taken. */
const SPENT_TIME = 'useTime'

export const targetReportOf = (
  { reportTypeId, formDefineId }: TaskReportType,
  structure: FormDefinition,
  { businessData }: FormInput,
): Omit<TargetReport, 'targetId'> => ({
  reportTypeId,
  formDefineId,
  formDataStr: JSON.stringify({ structure, businessdata: businessData }, nullRestoringReplacer),
  ...(SPENT_TIME in businessData && { spendTime: businessData[SPENT_TIME] }),
})
