// Finds out whether a request has failed because the server refused it. Callers can learn something from a
// refusal, for example that a record does not exist or that an action was already done.
import { isGatewayFault, Refusal, TOKEN_REFUSED, TransportFailure } from './failure'

const SERVER_ERROR = 500
/**
 * The HTTP statuses for requests that are too slow (408) or too frequent (429). They do not mean that the
 * server has refused the request.
 */
const LATER = [408, 429]

/**
 * Returns whether the server itself has refused the request. Returns false for an unreadable response, such
 * as the error page of a proxy, because another attempt may then succeed.
 * The HTTP client may report an unreadable response as a `Refusal` without a message. The result is then
 * false, too.
 */
export function isServerRefusal(error: unknown): boolean {
  if (error instanceof Refusal)
    return (
      error.status !== TOKEN_REFUSED &&
      (error.message !== '' || error.data !== undefined || ![0, SERVER_ERROR].includes(error.status))
    )
  return (
    error instanceof TransportFailure &&
    error.fault === 'status' &&
    !isGatewayFault(error) &&
    !LATER.includes(error.httpStatus ?? 0)
  )
}

/**
 * Like `isServerRefusal`, but false for status 500. A server with an internal error says nothing about
 * whether a record exists or an action was done.
 */
export const isClearRefusal = (error: unknown): boolean =>
  isServerRefusal(error) &&
  (error instanceof Refusal ? error.status : (error as TransportFailure).httpStatus) !== SERVER_ERROR

/**
 * Resolves with undefined if the server has refused the request. Use it where a refusal only means that
 * nothing was found. Still fails if no response arrived.
 */
export const unlessRefused = <T>(answer: Promise<T>): Promise<T | undefined> =>
  answer.catch((error: unknown) => {
    if (isServerRefusal(error)) return undefined
    throw error
  })
