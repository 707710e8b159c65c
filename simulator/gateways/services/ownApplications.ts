import { joinRequests } from '../../data/joinApplications'
import { categoryCodes, pageTextsOf } from '../../data/listedUnits'
import { findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { namesOfRequest } from '../joining'
import { defineService, ok } from '../service'

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/user/apply/queryMyApplyList', async (c) => {
    const { userId } = await c.req.json<{ userId: string }>()
    const own = db(joinRequests).filter((request) => request.userId === userId)
    return ok(
      own.map((request) => {
        const { id, applyTime, applyStatus, enterpriseId } = request
        const gateway = findUnit(db, enterpriseId)?.gateway
        const businessDomainGateway = gateway && gatewayUrl(gateway, c.var.port)
        return { id, applyTime, applyStatus, businessDomainGateway, ...namesOfRequest(db, request) }
      }),
    )
  })

  app.get('/registry/auth/category/showconfig/getCategoryShowConfig/:code', (c) => {
    const [kind] = Object.entries(categoryCodes).find(([, code]) => code === c.req.param('code')) ?? []
    const { applyPage } = pageTextsOf[kind as keyof typeof pageTextsOf] ?? pageTextsOf.company
    return ok({ showContent: JSON.stringify({ applyPage }) })
  })
})
