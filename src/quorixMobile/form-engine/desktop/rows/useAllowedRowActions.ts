import { computed } from 'vue'
import type { LiveTable } from '../../runtime/rows/liveTable'
import { controlsOf } from '../../shared/rows/rowControls'

/**
 * Returns what the user may do with the rows of a table, such as adding and deleting. Undefined if the table
 * is locked: its cells are then read-only.
 */
export const useAllowedRowActions = (table: LiveTable) =>
  computed(() => {
    const isLocked = !table.isEditable || table.field.itemDisabled
    return isLocked ? undefined : controlsOf(table.widget)
  })
