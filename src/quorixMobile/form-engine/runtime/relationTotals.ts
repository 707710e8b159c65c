// Writes totals of other records into the fields that show them, for example the sum of a customer's orders.
// `totalsRequest.ts` requests them.
import { clone } from '@/common/clone'
import { isZeroIfMissing, relationResult, type RelationQueryConfig } from '../core/relationRequest'
import { isBlank } from '../core/rules'
import { createScopeFiller } from './fieldFiller'
import { filtersOf, neighbourOf, valueOf } from './relationFields'
import { timeOfResults } from './requestTimes'
import type { Causes, Field } from './types'

interface TotalsRequest {
  /** True if a field that filters the records has changed. The old totals are then wrong. */
  areOldTotalsWrong: boolean
  /** What has led to the request (see `Causes`). */
  causes: Causes
}

/**
 * Returns a function that must be called for each new request, before it is sent. It returns the functions that use the
 * response. If the request fails and is repeated, the same functions are used again.
 */
export function createTotalsWriter(field: Field, config: RelationQueryConfig) {
  const filters = filtersOf(field, config)
  /**
   * The time of the totals that the last response has written, or a rejection has cleared (see `valueTimes.ts`). The next
   * response must always replace them. Example: a slow response changes the customer. The new customer's total counts as old
   * as this response, but must still replace the previous customer's total.
   */
  let writtenAt = 0

  return ({ areOldTotalsWrong, causes }: TotalsRequest) => {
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

    return { isStillNeeded, takeResponse, takeRejection }
  }
}
