// The lists from which users pick an application, a part of an application, a data view or a style page. The
// phone and the desktop load the applications from different paths.
import { applicationsOf, sceneListsOf, pageChoicesFor } from '../../data/applications'
import { defineService, ok, pageOf } from '../service'

const INDEX = '/basic/auth/common/index'
const COMPONENTS = '/basic/auth/home/component'

export default defineService('units', (app) => {
  for (const path of [
    `${INDEX}/getMyApplicationDetailsListForIndex/:identityId`,
    `${INDEX}/getMyMarketApplicationList/:identityId`,
    '/basic/auth/market/detail/getMyApplicationDetailsListForIndex',
    `${COMPONENTS}/getMyMarketApplicationList`,
  ]) {
    app.get(path, (c) =>
      ok(applicationsOf(c.var.user.enterpriseId).map((one) => ({ ...one, groups: undefined }))),
    )
  }

  for (const path of [INDEX, COMPONENTS]) {
    app.post(`${path}/getHomePageComponentChildrenTree`, async (c) => {
      const { marketApplicationId } = await c.req.json<{ marketApplicationId: string }>()
      const applications = applicationsOf(c.var.user.enterpriseId)
      return ok(applications.find((one) => one.marketApplicationId === marketApplicationId)?.groups ?? [])
    })
  }

  app.post(`${INDEX}/getMyErpSceneConfig`, (c) => ok(sceneListsOf(c.var.user.enterpriseId)))

  for (const path of ['queryMenuWebCustomizeList', 'web/queryMenuWebDetailsList']) {
    app.post(`/basic/auth/style/${path}`, async (c) => {
      const { menuId = '', styleName = '' } = await c.req.json<{ menuId?: string; styleName?: string }>()
      const found = pageChoicesFor(menuId).filter((page) => page.styleName.includes(styleName))
      return ok(pageOf(c, found))
    })
  }
})
