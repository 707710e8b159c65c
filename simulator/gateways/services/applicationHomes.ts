import { applicationHomes, linkResources, type ApplicationHome } from '../../data/applicationHomes'
import { COMPANY } from '../../world/units'
import { defineService, ok, Refused } from '../service'

const MANAGEMENT = '/erp/management/auth'

export default defineService('units', (app, db) => {
  function homeOf(code: string): ApplicationHome {
    const home = db(applicationHomes)[code]
    if (!home) throw new Refused(404, '应用不存在')
    // Only the first company has set up its applications. In all other units they are empty.
    return db.enterpriseId === COMPANY
      ? home
      : { applicationName: home.applicationName, menuList: [], views: [] }
  }

  app.get(`${MANAGEMENT}/application/record/getApplicationMetaById/:code`, (c) => {
    const code = c.req.param('code')
    const { meta, isClosed } = homeOf(code)
    if (isClosed) throw new Refused(403, '该应用未开通移动端')
    return ok({ applicationId: code, applicationCode: code, instantRoute: 'business', ...meta })
  })

  app.get(`${MANAGEMENT}/resource/getApplicationMenuList/:code`, (c) => {
    const { applicationName, menuList } = homeOf(c.req.param('code'))
    return ok({ applicationName, menuList })
  })

  app.get(`${MANAGEMENT}/link/getLinkResourceMetaById/:id`, (c) => ok(db(linkResources)[c.req.param('id')]))

  app.post(`${MANAGEMENT}/erpscene/application/queryMenuSceneForApplication`, async (c) =>
    ok(homeOf((await c.req.json<{ currentApplicationId: string }>()).currentApplicationId).views),
  )
})
