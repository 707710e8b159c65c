// To add endpoints, create a file in services/ whose default export is `defineService(…)`. The file needs no
// import.
// A service uses the functions of simulator/world/ and its own sample data from simulator/data/. `db(seed)`
// returns the backend's own copy of such sample data. The service may change this copy.
import type { Context, Hono } from 'hono'
import type { Page } from '@/common/types/envelope'
import type { Db } from '../world/db'
import type { Person } from '../world/people'
import { isUnitGateway, type GatewayName } from './hosts'
import { withNullForMissingFields } from './unsetFields'

export type { Db }

export interface Env {
  Variables: {
    /**
     * The person who has sent the request. On a unit's gateway, this is the person's identity in that unit.
     * Undefined if the request has no valid token. Only the gateway "foreign" and paths without "/auth/"
     * accept such requests.
     */
    user: Person
    /** The port that all gateways use. Responses that contain addresses need it. */
    port: string
  }
}

/**
 * Where a service is offered. "units" means the gateway of every unit, including units that are created
 * later.
 */
type Place = GatewayName | 'units'

export interface Service {
  gateways: Place[]
  routes(app: Hono<Env>, db: Db): void
  /**
   * If true, people who are not members of the unit may use this service, too. They only need a valid token.
   * For example, people use such services before they join a unit.
   */
  isOpenToNonMembers?: boolean
}

export const defineService = (
  gateways: Place | Place[],
  routes: Service['routes'],
  options: Pick<Service, 'isOpenToNonMembers'> = {},
): Service => ({ gateways: [gateways].flat(), routes, ...options })

export const isServedAt = ({ gateways }: Service, place: Place) =>
  gateways.includes(place) || (isUnitGateway(place) && gateways.includes('units'))

/** Creates the response to a successful request. */
export const ok = (data: unknown = null, attach?: unknown): Response =>
  Response.json({
    status: 200,
    message: '成功',
    data: withNullForMissingFields(data),
    attach: withNullForMissingFields(attach),
  })

/** Creates an error response. Only the JSON body contains the error status: the HTTP status is 200. */
export const errorResponse = (envelopeStatus: number, message: string, attach?: unknown): Response =>
  Response.json({ status: envelopeStatus, message, data: null, attach })

/**
 * An error that becomes the response to the client. Every function that a request handler calls may throw it.
 */
export class Refused extends Error {
  readonly status: number

  constructor(status: number, message: string) {
    super(message)
    this.status = status
  }
}

/** Returns the page of `rows` that the request has selected with `pageNum` and `pageSize`. */
export function pageOf<Row>(c: Context, rows: Row[]): Required<Page<Row>> {
  const pageNum = Number(c.req.query('pageNum') ?? 1)
  const pageSize = Number(c.req.query('pageSize') ?? 10)
  const list = rows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
  return { list, total: rows.length, pageNum, pages: Math.ceil(rows.length / pageSize) }
}
