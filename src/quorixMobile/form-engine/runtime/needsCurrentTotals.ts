import type { RelationFormField, RelationQueryConfig } from '../core/relationRequest'
import type { Field } from './types'

/**
 * Some fields show totals of other records, for example the days off that are left. Returns true if these totals must be the
 * current ones when the form opens. Returns false if the form keeps those with which it opens.
 */
export function needsCurrentTotals(field: Field, { data, subLink = [] }: RelationQueryConfig): boolean {
  // A new form or row has no totals yet. Others only update them if the administrator has set `isUpdate`.
  if (!field.isStored && !field.isFilledIn) return true
  if (!data?.isUpdate) return false
  if (!field.isFilledIn) return true
  // The form already contains what the user has entered earlier, perhaps also totals. So only locked totals are updated.
  // Example: a request for days off was rejected, and is now sent once more. Its balance must be the one of today.
  const isLocked = ({ field: target }: { field?: RelationFormField }) => {
    const { disabled, isShowText } = field.form.modelFieldsMap[target?.model ?? '']?.options ?? {}
    return Boolean(disabled || isShowText)
  }
  return subLink.every(isLocked)
}
