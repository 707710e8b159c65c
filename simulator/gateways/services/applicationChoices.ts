// What the phone's application picker lists, apart from the boards.
import { applicationsOf, businessViewsOf, customPages } from '../../data/applications'
import { defineService, ok, pageOf } from '../service'

const INDEX = '/basic/auth/common/index'

export default defineService('units', (app, db) => {
  for (const list of ['getMyApplicationDetailsListForIndex', 'getMyMarketApplicationList']) {
    app.get(`${INDEX}/${list}/:identityId`, (c) =>
      ok(applicationsOf(c.var.user.enterpriseId).map((one) => ({ ...one, groups: undefined }))),
    )
  }

  app.post(`${INDEX}/getHomePageComponentChildrenTree`, async (c) => {
    const { marketApplicationId } = await c.req.json<{ marketApplicationId: string }>()
    const applications = applicationsOf(c.var.user.enterpriseId)
    return ok(applications.find((one) => one.marketApplicationId === marketApplicationId)?.groups ?? [])
  })

  app.post(`${INDEX}/getMyErpSceneConfig`, (c) => ok(businessViewsOf(c.var.user.enterpriseId)))

  app.post('/basic/auth/style/queryMenuWebCustomizeList', async (c) => {
    const { styleName = '' } = await c.req.json<{ styleName?: string }>()
    return ok(
      pageOf(
        c,
        db(customPages).filter((page) => page.styleName.includes(styleName)),
      ),
    )
  })
})
