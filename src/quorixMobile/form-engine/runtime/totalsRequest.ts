// Requests totals of other records, for example the sum of a customer's orders, and writes them into the fields that show
// them.
import { clone } from '@/common/clone'
import { logUnlessShown } from '@/common/http/failure'
import {
  buildRelationTotalsRequest,
  isZeroIfMissing,
  relationResult,
  type RelationQueryConfig,
} from '../core/relationRequest'
import { isBlank } from '../core/rules'
import { createScopeFiller } from './fieldFiller'
import { filtersOf, neighbourOf, valueOf } from './relationFields'
import { createRequestProcessor } from './requestProcessors'
import { timeOfResults } from './requestTimes'
import type { Causes, Field, UndefinedIfRefused } from './types'

interface TotalsRequestOptions {
  /** Set it if a field that filters the other records has changed. */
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
  const processor = createRequestProcessor({ waitsForPause: true })
  const filters = filtersOf(field, config)
  /**
   * The time of the totals that the last response has written, or a rejection has cleared (see `valueTimes.ts`). The next
   * response must always replace them. Example: a slow response changes the customer. The new customer's total counts as old
   * as this response, but must still replace the previous customer's total.
   */
  let writtenAt = 0

  return ({
    areOldTotalsWrong = false,
    isInBackground = false,
    causes = [],
  }: TotalsRequestOptions = {}): void => {
    // The totals count as at least as new as the values that filter the records.
    const moment = timeOfResults(causes, { sources: filters, newerThan: writtenAt })
    const totals = (config.subLink ?? []).flatMap((link) => {
      const { field: target } = link
      if (!target?.model) return []
      // Totals that were imported from a spreadsheet are right until the user chooses something else.
      const isImported = field.scope.row?.origin === 'spreadsheet' && !isBlank(valueOf(field, target))
      if (isImported && !areOldTotalsWrong) return []
      // Writes the total, but never replaces what the user enters from now on.
      const filler = createScopeFiller(neighbourOf(field, target), causes, moment)
      return [{ link, model: target.model, filler }]
    })

    /** Returns false if the user has entered all totals since the request was sent. */
    const isStillNeeded = () => totals.some(({ model, filler }) => filler.mayFill(model))

    function takeResponse(answer: unknown) {
      if (!field.isAlive) return
      for (const { link, model, filler } of totals) {
        const found = clone(relationResult(link, answer))
        const result = isBlank(found) && isZeroIfMissing(link, config) ? 0 : found
        // With undefined, the saved record keeps its old total. After a choice, this total would be wrong, so an empty
        // text is written instead.
        filler.fill(model, areOldTotalsWrong ? (result ?? '') : result)
      }
      writtenAt = moment
    }

    /** After a choice, clears the old totals, except those that the user has typed. */
    function takeRejection() {
      if (!field.isAlive || !areOldTotalsWrong) return
      for (const { link, model, filler } of totals) filler.empty(model, relationResult(link, undefined))
      writtenAt = moment
    }

    const send = (undefinedIfRefused?: UndefinedIfRefused) =>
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
