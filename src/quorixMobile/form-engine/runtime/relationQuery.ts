// Some fields show totals of other records, for example the sum of a customer's orders. This file decides when these totals
// are requested.
import { watch } from 'vue'
import { isAlwaysLocked } from '../core/definition'
import type { RelationQueryConfig } from '../core/relationRequest'
import { UNDONE } from './fieldLogic'
import { filtersOf } from './relationFields'
import { createTotalsRequest } from './totalsRequest'
import type { Causes, Field } from './types'

/** Requests the totals when the form opens or the row is added, and whenever a field that filters them changes. */
export function bindRelationQuery(field: Field, config: RelationQueryConfig | undefined) {
  const hasTotals = config?.data?.menuId && config.subLink?.length
  if (!hasTotals || !field.form.isTrusted) return undefined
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
      if (causes.includes(UNDONE)) return
      // The old totals belong to the previous customer, for example.
      requestTotals({ areOldTotalsWrong: true, causes })
    }
    // Compares the filters as the server gets them. So no request is sent if, for example, only the name of a linked
    // record has changed. The response to such a request could replace a total that the user has entered.
    // The watcher runs immediately, while `scope.causesOfLatestChange` still says why the value has changed.
    watch(key, onFilterChange, { flush: 'sync' })
  }

  return {
    /** Repeats a request whose response is still missing, for example in a copied row. */
    repeat: (causes: Causes) => requestTotals({ areOldTotalsWrong: true, causes }),

    /** Call it when the other records may have changed. Does nothing if the form has opened with old totals. */
    update: () => {
      // If a response is still missing, the field will get the current totals anyway.
      if (areKeptCurrent && !field.isAwaiting) requestTotals({ isInBackground: true })
    },
  }
}

/**
 * Returns true if the totals are requested when the form opens or the row is added. This is always the case if the form or the
 * row is new. Others only get current totals if the administrator has set the option `isUpdate`.
 */
function needsCurrentTotals(field: Field, config: RelationQueryConfig): boolean {
  const isNew = !field.wasSavedBefore && !field.wasEnteredEarlier
  return isNew || (!!config.data?.isUpdate && !mayContainTypedTotals(field, config))
}

/** Returns true if the form or the row opens with what the user has entered earlier, and this may include one of the totals. */
function mayContainTypedTotals(field: Field, { subLink: totals = [] }: RelationQueryConfig): boolean {
  const { wasEnteredEarlier, scope, form } = field
  if (!wasEnteredEarlier) return false
  // A copied or restored row keeps its totals, even if they are locked.
  if (scope.row) return true
  // Nobody can have typed locked totals. Example: a request for days off was rejected, and is now sent once more. Its balance
  // must be the one of today.
  return !totals.every(({ field: total }) => isAlwaysLocked(form.modelFieldsMap[total?.model ?? '']))
}
