import type { PublishRecord } from '@/quorixMobile/foundation/types/recordLog'
import { LOG_STATUS } from '../../data/recordLogs'
import { newId } from '../../world/db'
import { logRowResponse, creationFields, publicationStore } from '../records/logStore'
import { recordOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

const PUBLICATIONS = '/erp/:route/auth/publish/log'

export default defineService('units', (app, db) => {
  app.get(`${PUBLICATIONS}/queryMyPublishListByBusinessId/:id`, (c) =>
    ok(publicationStore.ownOfRecord(db, c.var.user, c.req.param('id')).map((row) => logRowResponse(db, row))),
  )

  app.get(`${PUBLICATIONS}/getPublishLogDetailsById/:id`, (c) =>
    ok(logRowResponse(db, publicationStore.get(db, c.req.param('id')))),
  )

  app.post(`${PUBLICATIONS}/create`, async (c) => {
    const publication = await c.req.json<PublishRecord>()
    if (!publication.partyList.length) return errorResponse(400, '发送范围不能为空')
    recordOf(db, publication.businessId)
    publicationStore.add(db, {
      ...publication,
      ...creationFields(c.var.user),
      publishId: newId(db, 'publish'),
      publishStatus: LOG_STATUS.done,
    })
    return ok()
  })

  app.post(`${PUBLICATIONS}/withdrawById/:id`, (c) => {
    publicationStore.getOwn(db, c.var.user, c.req.param('id')).publishStatus = LOG_STATUS.withdrawn
    return ok()
  })
})
