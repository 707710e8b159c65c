import { readJsonRecord } from '@/common/json'
import { toastSuccess } from '@/common/ui/toast'
import {
  readAndTrustDefinition,
  wasSavedOrShowError,
} from '@/quorixMobile/form-engine/host/useRestartableForm'
import { getEchoColumnByTask, saveBusiness } from '@/quorixMobile/foundation/api/businessApi'
import { getFormJsonDataByMenuId } from '@/quorixMobile/foundation/api/menuMetaApi'
import { getReportTypeList } from '@/quorixMobile/foundation/api/taskReportApi'
import type { FieldValues, FormInput } from '@/quorixMobile/foundation/types/record'
import type { TaskReportType } from '@/quorixMobile/foundation/types/report'
import type { ReportFormSetting } from './useReportForm'

/**
 * Settings for the page on which the user writes a report or a comment on a task. Each type of report has its
 * own menu, and the report is stored as a record of this menu. The form starts with values from the task.
 */
export const taskReportSetting = (categoryId: string, taskId: string): ReportFormSetting => ({
  loadTypes: () => getReportTypeList(categoryId),
  async loadForm({ menuId, instantRoute }) {
    const [values, meta] = await Promise.all([
      getEchoColumnByTask(instantRoute, { childMenuId: menuId, taskId }),
      getFormJsonDataByMenuId(menuId),
    ])
    return {
      values: readJsonRecord<FieldValues>(values.data),
      definition: readAndTrustDefinition(meta.data),
    }
  },
})

/**
 * Saves a report or a comment. Returns whether that succeeded. If it failed, the user has already seen an
 * error message.
 */
export async function saveTaskReport(
  taskId: string,
  type: TaskReportType,
  input: FormInput,
): Promise<boolean> {
  const { formDefineId, reportTypeId, reportContentType, menuId, instantRoute } = type
  const ofType = { formDefineId, reportTypeId, reportContentType, menuId }
  const { data } = await saveBusiness(instantRoute, { ...ofType, ...input, taskId, parentTaskId: taskId })
  if (!wasSavedOrShowError(data)) return false
  toastSuccess('保存成功')
  return true
}
