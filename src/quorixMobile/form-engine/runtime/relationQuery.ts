// Requests totals of other records, for example the sum of a customer's orders. `relationTotals.ts` writes them into the
// fields that show them. There are three reasons for a request:
//
// | reason     | the totals are requested                     | if the server rejects the request, the old totals are |
// | ---------- | -------------------------------------------- | ----------------------------------------------------- |
// | `'choice'` | when a field that filters them has changed   | cleared                                               |
// | `'start'`  | when the form opens, or a row is added       | kept                                                  |
// | `'update'` | when the other records may have changed      | kept, without an error message                        |
import { watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { buildRelationTotalsRequest, type RelationQueryConfig } from '../core/relationRequest'
import { UNDONE } from './fieldLogic'
import { needsCurrentTotals } from './needsCurrentTotals'
import { filtersOf, valueOf } from './relationFields'
import { createTotalsWriter } from './relationTotals'
import { createDebouncedProcessor, type RequestTask } from './requestProcessors'
import type { Causes, Field } from './types'

type Reason = 'choice' | 'start' | 'update'

/**
 * Returns the function that requests the totals. It replaces a pending request. If the user has cleared a filter field,
 * it sends nothing, and the old totals stay. (The option `isEmpty` changes this.)
 */
function createTotalsRequest(field: Field, config: RelationQueryConfig) {
  const processor = createDebouncedProcessor()
  const startWriting = createTotalsWriter(field, config)

  return (reason: Reason, causes: Causes = []) => {
    const isChoice = reason === 'choice'
    const { isOpen, takeResponse, takeRejection } = startWriting({ isChoice, causes })
    const task: RequestTask = {
      handleBefore() {
        if (!field.isAlive) return undefined
        const query = buildRelationTotalsRequest(config, (other) => valueOf(field, other))
        // The user has not asked for an update, so its failure shows no message.
        return query && { ...query, failsInPlace: reason === 'update' }
      },
      handleAfter: takeResponse,
      handleRefusal: takeRejection,
    }
    if (field.isStored && !isChoice) {
      // A stored record is also right with its old totals. So a save waits for the response, but goes on without it.
      field.form.waitFor(processor.process(task).catch(logUnlessShown))
    } else {
      // The record would be wrong without the response. So each save waits for it, and repeats a failed request. After
      // several failures, the totals are treated as after a rejection.
      const ask = (unlessRefused: RequestTask['unlessRefused']) =>
        processor.process({ ...task, unlessRefused })
      field.setFollowUpRequest({ ask, isOpen, giveUp: takeRejection }, config)
    }
  }
}

/** Requests the totals when the form opens or the row is added, and whenever a filter field changes. */
export function bindRelationQuery(field: Field, config: RelationQueryConfig | undefined) {
  if (!config?.data?.menuId || !config.subLink?.length || !field.form.isTrusted) return undefined
  // In a list filter, a total would become a condition that nobody has set.
  if (field.form.designType === 'search') return undefined
  const requestTotals = createTotalsRequest(field, config)

  const areKeptCurrent = needsCurrentTotals(field, config)
  if (areKeptCurrent) requestTotals('start')

  for (const { scope, model, key } of filtersOf(field, config)) {
    function onFilterChange() {
      const causes = scope.causes.get(model) ?? []
      // The user has cancelled the editing of a row ("取消"), which has restored its totals, too.
      if (!causes.includes(UNDONE)) requestTotals('choice', causes)
    }
    // Compares the filters as the server gets them. So no request is sent if, for example, only the name of a linked
    // record has changed. The response to such a request could replace a total that the user has entered.
    // The watcher runs immediately, while `scope.causes` still says why the value has changed.
    watch(key, onFilterChange, { flush: 'sync' })
  }

  return {
    /** Repeats a request whose response is still missing, for example in a copied row. */
    repeat: (causes: Causes) => requestTotals('choice', causes),
    /** Call it when the other records may have changed. Does nothing in forms that keep their stored totals. */
    update() {
      // If a response is still missing, the field will get the current totals anyway.
      if (areKeptCurrent && !field.isAwaiting) requestTotals('update')
    },
  }
}
