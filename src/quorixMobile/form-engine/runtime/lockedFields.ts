// Decides whether the user can change a field.
import type { TableOptions } from '../core/tables'
import type { FormWidget } from '../core/types'
import type { LiveField } from './liveTypes'

/** Returns `itemBusDisabled` of a field: like `itemDisabled`, but ignores the option `disabled`. */
export function isLockedIgnoringDisabled({ form, widget, wasSavedBefore }: LiveField): boolean {
  const { busDisabled, isBatchHide, disabledUpdate } = widget.options
  // On the phone, only the option `disabled` locks a map.
  if (form.platform !== 'pc' && widget.type === 'baiduMap') return false
  // Only the desktop lets a page lock the whole form.
  if (form.platform === 'pc' && !form.edit) return true
  return !!(busDisabled || (isBatchHide && form.isBatch) || (disabledUpdate && wasSavedBefore))
}

/**
 * Returns true if this is a cell of a row that can only be read. On the desktop, `hiddenEdit` removes the button for editing a
 * row. But with `isExpandEdit`, the user can still edit the row in an area below it. A new row is being edited (`isSet`) until
 * the user saves it.
 */
function isInReadOnlyRow({ scope, form }: LiveField): boolean {
  const table = scope.row?.table.widget as FormWidget<TableOptions> | undefined
  if (form.platform !== 'pc' || table?.type !== 'table' || scope.models.isSet) return false
  return !!table.options.hiddenEdit && !table.options.isExpandEdit
}

/**
 * Returns true if the user cannot change this field or table cell, for whatever reason. (`itemDisabled` combines the option
 * `disabled` with `isLockedIgnoringDisabled`.)
 */
export const isLocked = (field: LiveField): boolean =>
  field.itemDisabled ||
  !!field.options.isShowText ||
  !!field.scope.row?.table.options.disabled ||
  isInReadOnlyRow(field)
