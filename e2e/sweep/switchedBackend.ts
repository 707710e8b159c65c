import { createBackend, type Backend } from '@simulator/gateways/backend'
import { DroppedConnection } from '@simulator/gateways/faults'

/** Slow gateways never answer; those that are down drop every connection; refusing ones answer with an error. */
export type GatewayState = 'up' | 'slow' | 'down' | 'refusing'

/** How a gateway refuses a path that none of its services claims. */
const NO_SERVICE = /"status":404,"message":"地址无效：([^"]*)"/

/** A backend whose gateways fail all at once, and which notes the requests that no service answers. */
export function createSwitchedBackend() {
  const real = createBackend()
  const waiting: { answer: () => void; drop: (failure: Error) => void }[] = []
  const gateways = { state: 'up' as GatewayState, unanswered: [] as string[], switchTo, answerNewest }

  /** Requests that still wait would use up the six connections that the browser gives a host. */
  function switchTo(state: GatewayState) {
    gateways.state = state
    for (const { drop } of waiting.splice(0)) drop(new DroppedConnection('The gateways were switched.'))
  }

  /** Lets slow gateways answer the request that came last. Tells whether there was one. */
  function answerNewest(): boolean {
    const newest = waiting.pop()
    newest?.answer()
    return Boolean(newest)
  }

  async function fetch(request: Request): Promise<Response> {
    if (gateways.state === 'down') throw new DroppedConnection('Every gateway is down.')
    // A preflight is the browser's own, and takes no fault.
    const isPreflight = request.method === 'OPTIONS'
    if (gateways.state === 'slow' && !isPreflight)
      await new Promise<void>((answer, drop) => waiting.push({ answer, drop }))
    if (gateways.state === 'refusing' && !isPreflight) real.failNext('/', 500)
    const response = await real.fetch(request)
    const [, unanswered] = NO_SERVICE.exec(await response.clone().text()) ?? []
    if (unanswered) gateways.unanswered.push(unanswered)
    return response
  }

  const backend: Backend = { ...real, fetch }
  return { backend, gateways }
}
