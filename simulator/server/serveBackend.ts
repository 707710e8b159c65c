import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Backend } from '../gateways/backend'
import { DroppedConnection } from '../gateways/faults'
import { gatewayOfHost } from '../gateways/hosts'
import { createControls } from './controls'
import { atPhoneSpeed } from './uplink'

export type Middleware = (request: IncomingMessage, response: ServerResponse, next: () => void) => void

/** Chromium silently sends again when a reused connection closes without a byte, so one line goes out first. */
function drop(request: IncomingMessage) {
  request.socket.end('HTTP/1.1 200 OK\r\n')
  return RESPONSE_ALREADY_SENT
}

/** Answers what goes to a gateway's host name or to the controls; passes everything else on. */
export function serveBackend(backend: Backend): Middleware {
  const network = { isOnline: true }
  const options = { overrideGlobalObjects: false }
  const serveControls = getRequestListener(createControls(backend, network).fetch, options)
  const serveGateway = getRequestListener(async (request, { incoming }) => {
    try {
      return network.isOnline ? await backend.fetch(atPhoneSpeed(request)) : drop(incoming as IncomingMessage)
    } catch (error) {
      if (error instanceof DroppedConnection) return drop(incoming as IncomingMessage)
      throw error
    }
  }, options)

  return (request, response, next) => {
    if (gatewayOfHost(request.headers.host ?? '')) void serveGateway(request, response)
    else if (request.url?.startsWith('/controls/')) void serveControls(request, response)
    else next()
  }
}
