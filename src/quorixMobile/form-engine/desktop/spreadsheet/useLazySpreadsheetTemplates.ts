import { shallowRef } from 'vue'
import type { LoadedList } from '@/common/use/loadedList'
import { useLatest } from '@/common/use/useLatest'
import { getExcelTemplateByMenuId, type ExcelTemplate } from '../../runtime/api/excelTemplateApi'

/**
 * The spreadsheet templates of a menu. If they are loaded again and this fails, the old list stays visible.
 */
export function useLazySpreadsheetTemplates() {
  const rows = shallowRef<ExcelTemplate[]>()
  const hasFailed = shallowRef(false)
  const latest = useLatest()
  let asked: Parameters<typeof getExcelTemplateByMenuId> | undefined

  async function getTemplate(...of: Parameters<typeof getExcelTemplateByMenuId>) {
    const isLatest = latest.start()
    if (asked?.join() !== of.join()) rows.value = undefined
    asked = of
    hasFailed.value = false
    try {
      const { data } = await getExcelTemplateByMenuId(...of)
      if (isLatest()) rows.value = data ?? []
    } catch {
      // The HTTP client has already shown an error message.
      if (isLatest()) hasFailed.value = !rows.value
    }
  }

  const templates: LoadedList<ExcelTemplate> = {
    get rows() {
      return rows.value
    },
    get hasFailed() {
      return hasFailed.value
    },
    reload: async () => void (asked && (await getTemplate(...asked))),
  }
  return { templates, getTemplate }
}
