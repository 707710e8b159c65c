// For questions and deeds to which a server's no is an answer, too.
import { isGatewayFault, Refusal, TOKEN_REFUSED, TransportFailure } from './failure'

const SERVER_ERROR = 500
/** A gateway that turns away whoever is too slow, or asks too often, has judged nothing. */
const LATER = [408, 429]

/**
 * Whether the server has said no, also by an HTTP status. What was no envelope (a proxy's page, half an answer) comes as
 * a refusal without words: nobody has judged the question, and asking again may help.
 */
export function isNo(error: unknown): boolean {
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

/** The same for a no that tells how things stand. A server that fails by itself knows nothing of them. */
export const isVerdict = (error: unknown): boolean =>
  isNo(error) &&
  (error instanceof Refusal ? error.status : (error as TransportFailure).httpStatus) !== SERVER_ERROR

/** For a question to which a no is an answer, too: nothing. It still rejects when no answer has come. */
export const unlessRefused = <T>(answer: Promise<T>): Promise<T | undefined> =>
  answer.catch((error: unknown) => {
    if (isNo(error)) return undefined
    throw error
  })
