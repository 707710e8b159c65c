// Requests totals of other records, for example the sum of a customer's orders. `relationTotals.ts` writes them into the
// form. The reason for the request decides what happens if the server rejects it:
//
// | reason     | the totals are requested                     | after a rejection, the old totals are |
// | ---------- | -------------------------------------------- | ------------------------------------- |
// | `'choice'` | when a field that filters them has changed   | cleared                               |
// | `'start'`  | when the form opens, or a row is added       | kept                                  |
// | `'update'` | when the other records may have changed      | kept, without an error message        |
import { logUnlessShown } from '@/common/http/failure'
import { buildRelationTotalsRequest, type RelationQueryConfig } from '../core/relationRequest'
import { valueOf } from './relationFields'
import { createTotalsWriter } from './relationTotals'
import { createDebouncedProcessor, type RequestTask } from './requestProcessors'
import type { Causes, Field } from './types'

type Reason = 'choice' | 'start' | 'update'

/**
 * Returns the function that sends the request. It replaces a pending request. If the user has cleared a filter field, it
 * sends nothing, and the old totals stay. (With the option `isEmpty`, it sends the request nevertheless.)
 */
export function createTotalsRequest(field: Field, config: RelationQueryConfig) {
  const processor = createDebouncedProcessor()
  const startWriting = createTotalsWriter(field, config)

  return (reason: Reason, causes: Causes = []): void => {
    const isChoice = reason === 'choice'
    const { isStillNeeded, takeResponse, takeRejection } = startWriting({ isChoice, causes })

    /** `setFollowUpRequest` passes `undefinedIfRefused`, so that a first server error does not count as a rejection yet. */
    const send = (undefinedIfRefused?: RequestTask['undefinedIfRefused']) =>
      processor.process({
        handleBefore() {
          if (!field.isAlive) return undefined
          const query = buildRelationTotalsRequest(config, (other) => valueOf(field, other))
          // The user has not asked for an update, so its failure shows no message.
          return query && { ...query, failsInPlace: reason === 'update' }
        },
        handleAfter: takeResponse,
        handleRefusal: takeRejection,
        undefinedIfRefused,
      })

    if (field.wasSavedBefore && !isChoice) {
      // A stored record is also right with its old totals. So a save waits for the response, but goes on without it.
      field.form.waitFor(send().catch(logUnlessShown))
    } else {
      // The record would be wrong without the response. So each save waits for it, and repeats a failed request. After
      // several failures, the totals are treated as after a rejection.
      field.setFollowUpRequest({ ask: send, isStillNeeded, giveUp: takeRejection }, config)
    }
  }
}
