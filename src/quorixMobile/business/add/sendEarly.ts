/**
 * Sends a request before its response is needed, and returns a function that returns this response. If the function is
 * called again, for example after a failure, it sends the request again.
 */
export function sendEarly<Answer>(request: () => Promise<Answer>): () => Promise<Answer> {
  let early: Promise<Answer> | undefined = request()
  // Prevents a warning about an unhandled rejection. The first caller still gets the error.
  early.catch(() => undefined)
  return () => {
    const answer = early ?? request()
    early = undefined
    return answer
  }
}
