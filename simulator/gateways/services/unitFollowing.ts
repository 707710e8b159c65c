// The units that the registry recommends, and whether the user follows a unit.
import { listedUnits } from '../../data/listedUnits'
import { followedUnitIds, setFollowing } from '../../world/follows'
import { defineService, ok } from '../service'

const USER = '/registry/auth/registry/user'

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/enterprise/getRecommendCompanyList', () => ok(listedUnits(db)))

  app.get(`${USER}/getUserFollowEnterpriseFlag/:id`, (c) =>
    ok(followedUnitIds(db, c.var.user.userId).includes(c.req.param('id'))),
  )
  app.post(`${USER}/followEnterprise/:id`, (c) =>
    ok(setFollowing(db, c.var.user.userId, c.req.param('id'), true)),
  )
  app.post(`${USER}/cancelFollowEnterprise/:id`, (c) =>
    ok(setFollowing(db, c.var.user.userId, c.req.param('id'), false)),
  )
})
