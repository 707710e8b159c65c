// While the user reads the first pages of a list, records can move to another place in it. For example, three orders of
// page 1 are completed, and the server now lists them at the end. The first three orders of page 2 then move up to page 1,
// so the list would not find them on the page that it loads next.
import type { RecordPage, RecordPages, StyleModel } from '../core/types'

const pageOf = ({ data }: StyleModel) => (data ?? {}) as Partial<RecordPage>

/**
 * Returns whether the whole list must be reloaded after new pages were appended, because records were deleted or added
 * meanwhile. `before` is the list without the new pages, and `after` is the list with them.
 */
export function mustReloadList(before: StyleModel, after: StyleModel, newPages: RecordPages): boolean {
  const newTotal = newPages[newPages.length - 1]?.total
  // The list still shows the deleted records, because new pages only add rows. And later rows may have moved up to pages that
  // were already loaded.
  const wereRecordsDeleted = Number(newTotal) < Number(pageOf(before).total)
  // So many records were added that the next page only contained rows that are already shown. Without a new row, the
  // widget would stop loading further pages.
  const hasNoNewRow = !after.loadFinish && pageOf(after).list?.length === pageOf(before).list?.length
  return wereRecordsDeleted || hasNoNewRow
}
