import { Hono, type MiddlewareHandler } from 'hono'
import { dbOfUnit, type Db } from '../world/db'
import { memberOrGuestIn } from '../world/people'
import { unitAtGateway } from '../world/units'
import type { GatewayName } from './hosts'
import { isServedAt, errorResponse, Refused, type Env, type Service } from './service'
import { personOfToken } from './tokens'

const needsToken = (path: string) => path.includes('/auth/')
const refuseToken = () => errorResponse(203, 'Token无效')

/**
 * Creates one gateway with its services. The services of a unit's gateway get a `db` that contains only the
 * data of this unit.
 */
export function createGateway(name: GatewayName, services: Service[], everywhere: Db) {
  const unit = unitAtGateway(everywhere, name)
  const db = unit ? dbOfUnit(everywhere, unit.enterpriseId) : everywhere
  const app = new Hono<Env>()

  const checkToken: MiddlewareHandler<Env> = async (c, next) => {
    const user = personOfToken(db, c.req.header('Authorization'))
    if (user) c.set('user', (unit && memberOrGuestIn(db, unit, user)) ?? user)
    else if (name !== 'foreign' && needsToken(c.req.path)) return refuseToken()
    c.set('port', new URL(c.req.url).port)
    return next()
  }

  const keepStrangersOut: MiddlewareHandler<Env> = async (c, next) =>
    needsToken(c.req.path) && c.var.user.enterpriseId !== db.enterpriseId ? refuseToken() : next()

  // Services that are open to non-members must be added before `keepStrangersOut`. For all services after it,
  // this handler rejects everybody who is not a member or guest of the unit, except on paths that need no
  // token.
  const served = services.filter((service) => isServedAt(service, name))
  app.use(checkToken)
  for (const service of served) if (service.isOpenToNonMembers) service.routes(app, db)
  if (unit) app.use(keepStrangersOut)
  for (const service of served) if (!service.isOpenToNonMembers) service.routes(app, db)

  app.notFound((c) => errorResponse(404, `地址无效：${name} ${c.req.method} ${c.req.path}`))
  app.onError((error) => {
    if (error instanceof Refused) return errorResponse(error.status, error.message)
    console.error(error)
    return errorResponse(500, error.message)
  })
  return app
}
