import type {
  RemindingLog,
  wqspBusinessRemindingLogCreateMeta,
} from '@/quorixMobile/foundation/types/recordLog'
import { newId } from '../../world/db'
import { logRowResponse, creationFields, reminderStore } from '../records/logStore'
import { recordOf } from '../records/recordStore'
import { defineService, ok } from '../service'

const REMINDERS = '/erp/:route/auth/reminding'

export default defineService('units', (app, db) => {
  app.get(`${REMINDERS}/queryMyRemindingListByBusinessId/:id`, (c) =>
    ok(reminderStore.ownOfRecord(db, c.var.user, c.req.param('id')).map((row) => logRowResponse(db, row))),
  )

  app.get(`${REMINDERS}/getRemindingLogDetailsById/:id`, (c) =>
    ok(logRowResponse(db, reminderStore.get(db, c.req.param('id')))),
  )

  app.post(`${REMINDERS}/create`, async (c) => {
    const { businessId, ...texts } = await c.req.json<wqspBusinessRemindingLogCreateMeta>()
    recordOf(db, businessId)
    reminderStore.add(db, {
      ...texts,
      ...creationFields(c.var.user),
      businessId,
      remindingId: newId(db, 'reminder'),
    })
    return ok()
  })

  app.post(`${REMINDERS}/modify`, async (c) => {
    const { remindingId, remindingRuleJson, remindingTitle, remindingTarget } =
      await c.req.json<RemindingLog>()
    Object.assign(reminderStore.getOwn(db, c.var.user, remindingId), {
      remindingRuleJson,
      remindingTitle,
      remindingTarget,
    })
    return ok()
  })

  app.delete(`${REMINDERS}/deleteReminding/:id`, (c) => {
    reminderStore.remove(db, reminderStore.getOwn(db, c.var.user, c.req.param('id')))
    return ok()
  })
})
