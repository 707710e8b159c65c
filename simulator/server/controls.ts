import { Hono } from 'hono'
import type { Backend } from '../gateways/backend'
import type { Fault } from '../gateways/faults'
import { createShellQueries } from './shellQueries'

const LISTED_REQUESTS = 100

/**
 * Handles the requests under /controls, with which the phone and its side panel read and control the backend.
 */
export function createControls(backend: Backend, network: { isOnline: boolean }): Hono {
  const app = new Hono().basePath('/controls')
  const done = (_outcome: unknown) => Response.json(null)

  app.route('/', createShellQueries(backend))
  // The list contains no headers, queries and bodies, because they may contain tokens and passwords.
  app.get('/requests', (c) =>
    c.json(
      backend.requests
        .map(({ gateway, method, path }, id) => ({ id, gateway, method, path }))
        .slice(-LISTED_REQUESTS),
    ),
  )

  app.post('/reset', () => done(backend.reset()))
  app.post('/expireTokens', () => done(backend.expireTokens()))
  app.post('/failNext', async (c) => {
    const { path, kind, ...details } = await c.req.json<Fault>()
    return done(backend.failNext(path, kind, details))
  })
  app.post('/network', async (c) => done(Object.assign(network, await c.req.json<typeof network>())))
  return app
}
