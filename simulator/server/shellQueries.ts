import { Hono, type Context } from 'hono'
import { accounts } from '../data/accounts'
import type { Backend } from '../gateways/backend'
import { loginInfoOf } from '../gateways/loginInfo'
import { memberOf } from '../gateways/signIn/members'
import { organsOf } from '../world/organs'
import { memberOrNewGuestIn, findPerson, peopleOfUnit, memberOrGuestIn, personOf } from '../world/people'
import { identitiesOfUser } from '../world/roster'
import { findUnit } from '../world/units'

const portOf = (c: Context) => new URL(c.req.url).port

/** Handles the requests about people and units that the native app would send to its own servers. */
export function createShellQueries(backend: Backend): Hono {
  const { db } = backend
  const app = new Hono()

  function loginInfoIn(c: Context, whoIs: typeof memberOrGuestIn) {
    const { identityId, enterpriseId } = c.req.param()
    const visitor = findPerson(db, identityId)
    const unit = findUnit(db, enterpriseId)
    const person = visitor && unit && whoIs(db, unit, visitor)
    return c.json(person ? loginInfoOf(db, person, portOf(c)) : null)
  }

  app.get('/loginInfo/:identityId', (c) =>
    c.json(backend.loginInfo(c.req.param('identityId'), portOf(c)) ?? null),
  )
  app.get('/loginInfo/:identityId/:enterpriseId', (c) => loginInfoIn(c, memberOrGuestIn))
  app.post('/enter/:identityId/:enterpriseId', (c) => loginInfoIn(c, memberOrNewGuestIn))

  app.get('/directory/:enterpriseId?', (c) => {
    const unit = findUnit(db, c.req.param('enterpriseId'))
    if (!unit) return c.json({ organs: [], people: [] })
    return c.json({ organs: organsOf(db, unit.enterpriseId), people: peopleOfUnit(db, unit.enterpriseId) })
  })

  app.get('/accountHolders', (c) =>
    c.json(
      db(accounts)
        .flatMap(({ loginName }) => identitiesOfUser(db, memberOf(db, loginName).user.userId))
        .map((identity) => personOf(db, identity)),
    ),
  )
  return app
}
