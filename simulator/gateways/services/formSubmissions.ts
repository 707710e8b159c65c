import { formSubmissions, type FormSubmission } from '../../data/formLookups'
import { defineService, ok, errorResponse } from '../service'

/**
 * A form that contains this word in any field is rejected. So developers can try out how the page handles a
 * rejection.
 */
const REFUSED_WORD = '拒绝'

export default defineService('units', (app, db) => {
  app.post('/forms/auth/submit', async (c) => {
    const { businessData, showData = {} } = await c.req.json<Partial<FormSubmission>>()
    if (!businessData) return errorResponse(400, '缺少表单数据')
    if (JSON.stringify(businessData).includes(REFUSED_WORD))
      return errorResponse(400, '内容未通过审核，请修改后重新提交')
    const saved = db(formSubmissions)
    const id = `submission-${saved.length + 1}`
    saved.push({ id, identityId: c.var.user.identityId, businessData, showData })
    return Response.json({ status: 200, message: '提交成功', data: { id } })
  })

  app.get('/forms/auth/lastSubmission', (c) =>
    ok(db(formSubmissions).findLast(({ identityId }) => identityId === c.var.user.identityId)),
  )
})
