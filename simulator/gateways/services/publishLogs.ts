import type { PublishRecord } from '@/quorixMobile/foundation/types/recordLog'
import { LOG_STATUS } from '../../data/recordLogs'
import { newId } from '../../world/db'
import { logAnswer, madeBy, publicationStore } from '../records/logStore'
import { recordOf } from '../records/recordStore'
import { defineService, ok, refuse } from '../service'

const PUBLICATIONS = '/erp/:route/auth/publish/log'

export default defineService('units', (app, db) => {
  app.get(`${PUBLICATIONS}/queryMyPublishListByBusinessId/:id`, (c) =>
    ok(publicationStore.ownOfRecord(db, c.var.user, c.req.param('id')).map((row) => logAnswer(db, row))),
  )

  app.get(`${PUBLICATIONS}/getPublishLogDetailsById/:id`, (c) =>
    ok(logAnswer(db, publicationStore.get(db, c.req.param('id')))),
  )

  app.post(`${PUBLICATIONS}/create`, async (c) => {
    const publication = await c.req.json<PublishRecord>()
    if (!publication.partyList.length) return refuse(400, '发送范围不能为空')
    recordOf(db, publication.businessId)
    publicationStore.add(db, {
      ...publication,
      ...madeBy(c.var.user),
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
