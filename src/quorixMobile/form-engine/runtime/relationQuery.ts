// Some fields show totals of other records, for example the sum of a customer's orders. This file decides when these totals
// are requested.
import { watch } from 'vue'
import type { RelationFormField, RelationQueryConfig } from '../core/relationRequest'
import { UNDONE } from './fieldLogic'
import { filtersOf } from './relationFields'
import { createTotalsRequest } from './totalsRequest'
import type { Causes, Field } from './types'

/**
 * Returns true if the totals must be the current ones when the form opens. Returns false if the form keeps those with which
 * it opens.
 */
function needsCurrentTotals(field: Field, { data, subLink = [] }: RelationQueryConfig): boolean {
  // A new form or row has no totals yet. Others only update them if the administrator has set `isUpdate`.
  if (!field.wasSavedBefore && !field.wasEnteredEarlier) return true
  if (!data?.isUpdate) return false
  if (!field.wasEnteredEarlier) return true
  // A copied or restored table row keeps its totals, because the user may have typed them.
  if (field.scope.row) return false
  // The form already contains what the user has entered earlier, perhaps also totals. So only locked totals are updated.
  // Example: a request for days off was rejected, and is now sent once more. Its balance must be the one of today.
  const isLocked = ({ field: target }: { field?: RelationFormField }) => {
    const { disabled, isShowText } = field.form.modelFieldsMap[target?.model ?? '']?.options ?? {}
    return Boolean(disabled || isShowText)
  }
  return subLink.every(isLocked)
}

/** Requests the totals when the form opens or the row is added, and whenever a field that filters them changes. */
export function bindRelationQuery(field: Field, config: RelationQueryConfig | undefined) {
  if (!config?.data?.menuId || !config.subLink?.length || !field.form.isTrusted) return undefined
  // In a list filter, a total would become a condition that nobody has set.
  if (field.form.designType === 'search') return undefined
  const requestTotals = createTotalsRequest(field, config)

  const areKeptCurrent = needsCurrentTotals(field, config)
  if (areKeptCurrent) requestTotals()

  for (const { scope, model, key } of filtersOf(field, config)) {
    function onFilterChange() {
      const causes = scope.causesOfLatestChange.get(model) ?? []
      // The user has cancelled the editing of a row ("取消"), which has restored its totals, too. A response could
      // replace a total that the user has typed.
      if (!causes.includes(UNDONE)) requestTotals({ areOldTotalsWrong: true, causes })
    }
    // Compares the filters as the server gets them. So no request is sent if, for example, only the name of a linked
    // record has changed. The response to such a request could replace a total that the user has entered.
    // The watcher runs immediately, while `scope.causesOfLatestChange` still says why the value has changed.
    watch(key, onFilterChange, { flush: 'sync' })
  }

  return {
    /** Repeats a request whose response is still missing, for example in a copied row. */
    repeat: (causes: Causes) => requestTotals({ areOldTotalsWrong: true, causes }),

    /** Call it when the other records may have changed. Does nothing in forms that keep their stored totals. */
    update: () => {
      // If a response is still missing, the field will get the current totals anyway.
      if (areKeptCurrent && !field.isAwaiting) requestTotals({ isInBackground: true })
    },
  }
}
