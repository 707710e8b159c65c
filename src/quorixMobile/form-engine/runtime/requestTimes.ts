// Says how new the response to a request counts as, because it must not replace newer values. Read `valueTimes.ts` first: it
// explains the times of values.
import type { Causes } from './types'
import { nextMoment, valueTimesIn } from './valueTimes'

/**
 * The time at which a request was sent. The response may change a field, and this change may lead to further changes. This
 * object is then passed on in the `causes` of these changes, so that they all get the same time.
 */
class RequestTime {
  constructor(readonly moment: number) {}
}

/** Returns the causes for everything that a response changes. `earlier` are the causes of its request. */
export const causesAt = (moment: number, earlier: Causes = []): Causes => [
  new RequestTime(moment),
  ...earlier.filter((cause) => !(cause instanceof RequestTime)),
]

/**
 * Returns the `causes` for requests that are sent again, for example because a row was copied. The results
 * then count as old as the current value of the field `model`. With the current time, they could overwrite
 * newer values.
 */
export const causesForRepeatedRequests = (scope: object, model: string): Causes =>
  causesAt(valueTimesIn(scope).get(model) ?? 0)

interface Source {
  scope: object
  model: string
}

/**
 * Added to the time of the previous results. The new results are then newer, but still older than everything that happens
 * later. (The time increases in steps of 1.)
 */
const JUST_AFTER = 1 / 1024

interface ResultOptions {
  /**
   * The values from which the results are calculated. The results are never older. Example: the user changes the quantity,
   * and then a slow response contains the price. The total must still be updated.
   */
  sources?: readonly Source[]
  /**
   * The time of the previous results of the same request. The new results are always newer. Example: a response changes the
   * customer. The price for the new customer must replace the old price.
   */
  newerThan?: number
}

/**
 * Returns the time for the results of a request or a calculation. Usually this is the current time. But if a response has
 * caused the request or the calculation, the results get the time of this response, so that they do not overwrite newer
 * input. The options can make them newer.
 */
export function timeOfResults(causes: Causes, { sources = [], newerThan = 0 }: ResultOptions = {}): number {
  const causingRequest = causes.find((cause) => cause instanceof RequestTime)
  if (!causingRequest) return nextMoment()
  const sourceTimes = sources.map(({ scope, model }) => valueTimesIn(scope).get(model) ?? 0)
  return Math.max(causingRequest.moment, newerThan + JUST_AFTER, ...sourceTimes)
}

/** Returns true if the response with this time has filled all these fields. */
export const wereFilledTogether = (fields: readonly Source[], moment: number): boolean =>
  fields.every(({ scope, model }) => valueTimesIn(scope).get(model) === moment)
