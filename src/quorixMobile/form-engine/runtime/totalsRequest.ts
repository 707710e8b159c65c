// Requests totals of other records, for example the sum of a customer's orders. `relationTotals.ts` writes them into the
// form.
import { logUnlessShown } from '@/common/http/failure'
import { buildRelationTotalsRequest, type RelationQueryConfig } from '../core/relationRequest'
import { valueOf } from './relationFields'
import { createTotalsWriter } from './relationTotals'
import { createDebouncedProcessor, type RequestTask } from './requestProcessors'
import type { Causes, Field } from './types'

interface TotalsRequestOptions {
  /**
   * Set it if a field that filters the other records has changed. If the server rejects the request, the old totals are then
   * cleared. Otherwise they are kept.
   */
  areOldTotalsWrong?: boolean
  /** Set it if the user does not expect new totals. A failure then shows no message. */
  isInBackground?: boolean
  /** What has led to the request (see `Causes`). */
  causes?: Causes
}

/**
 * Returns the function that sends the request. It replaces a pending request. If the user has cleared a filter field, it
 * sends nothing, and the old totals stay. (With the option `isEmpty`, it sends the request nevertheless.)
 */
export function createTotalsRequest(field: Field, config: RelationQueryConfig) {
  const processor = createDebouncedProcessor()
  const startWriting = createTotalsWriter(field, config)

  return ({
    areOldTotalsWrong = false,
    isInBackground = false,
    causes = [],
  }: TotalsRequestOptions = {}): void => {
    const { isStillNeeded, takeResponse, takeRejection } = startWriting({ areOldTotalsWrong, causes })

    /** `setFollowUpRequest` passes `undefinedIfRefused`, so that a first server error does not count as a rejection yet. */
    const send = (undefinedIfRefused?: RequestTask['undefinedIfRefused']) =>
      processor.process({
        handleBefore() {
          if (!field.isAlive) return undefined
          const query = buildRelationTotalsRequest(config, (other) => valueOf(field, other))
          return query && { ...query, failsInPlace: isInBackground }
        },
        handleAfter: takeResponse,
        handleRefusal: takeRejection,
        undefinedIfRefused,
      })

    if (field.wasSavedBefore && !areOldTotalsWrong) {
      // A stored record is also right with its old totals. So a save waits for the response, but goes on without it.
      field.form.waitFor(send().catch(logUnlessShown))
    } else {
      // The record would be wrong without the response. So each save waits for it, and repeats a failed request. After
      // several failures, the totals are treated as after a rejection.
      field.setFollowUpRequest({ ask: send, isStillNeeded, giveUp: takeRejection }, config)
    }
  }
}
