import { groupStyles, styleOfGroup } from '../../data/groupStyles'
import { defineService, ok, errorResponse } from '../service'

export default defineService('message', (app, db) => {
  app.post('/message/process/auth/group/runtime/modifyGroupStyle', async (c) => {
    const { groupId, groupStyleId } = await c.req.json<{ groupId?: string; groupStyleId?: string }>()
    if (!groupId || !groupStyles.some(({ styleId }) => styleId === groupStyleId))
      return errorResponse(400, '该模板不存在')
    db(styleOfGroup)[groupId] = groupStyleId
    return ok({ groupId, groupStyleId })
  })
})
