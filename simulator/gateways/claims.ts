import { Hono } from 'hono'
import { createDb } from '../world/db'
import { isServedAt, type Env, type Service } from './service'

/** The services by the names of their files. */
export type Services = Record<string, Service>

/**
 * Removes the names of parameters from a path. "/a/:id" and "/a/:key" both become "/a/:", because they match
 * the same requests. For a path with an optional last parameter, also returns the path without this
 * parameter.
 */
function patternsOf(path: string): string[] {
  const pattern = path.replace(/:\w+/g, ':')
  return pattern.endsWith('/:?') ? [pattern.slice(0, -1), ...patternsOf(pattern.slice(0, -3))] : [pattern]
}

function claimsOf(service: Service) {
  const app = new Hono<Env>()
  service.routes(app, createDb().db)
  return new Set(app.routes.flatMap(({ method, path }) => patternsOf(path).map((one) => `${method} ${one}`)))
}

const meet = (one: Service, other: Service) =>
  one.gateways.some((name) => isServedAt(other, name)) || other.gateways.some((name) => isServedAt(one, name))

const checked = new WeakSet<Services>()

/**
 * Throws if two services have the same gateway, method and path. Otherwise one of them would never receive a
 * request, and nobody would notice.
 */
export function refuseDoubleClaims(services: Services): void {
  if (checked.has(services)) return
  const claimants = new Map<string, [file: string, Service][]>()
  for (const [file, service] of Object.entries(services)) {
    for (const claim of claimsOf(service)) {
      const earlier = claimants.get(claim) ?? []
      const [rival] = earlier.find(([, other]) => meet(service, other)) ?? []
      if (rival) throw new Error(`${rival} and ${file} both answer ${claim} on the same gateway.`)
      claimants.set(claim, [...earlier, [file, service]])
    }
  }
  checked.add(services)
}
