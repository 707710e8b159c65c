import { computed } from 'vue'
import type { LiveTable } from '../../runtime/rows/liveTable'
import { controlsOf } from '../../shared/rows/rowControls'

/** What the user may do with the rows of a table; nothing while it is locked, and its cells are read-only. */
export const useRowControls = (table: LiveTable) =>
  computed(() => {
    const isLocked = !table.isEditable || table.field.itemDisabled
    return isLocked ? undefined : controlsOf(table.widget)
  })
