// Returns the values that a task passes to the forms of its steps, and the records that were created for a
// task.
import { sharedValues, taskDefaults } from '../../data/menus/acceptances'
import { recordResponse, liveRecordsOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

const RECORDS = '/erp/:route/auth/business'

export default defineService('business', (app, db) => {
  app.get('/erp/:route/auth/share/getShareJsonData/:shareId', (c) => {
    const values = db(sharedValues)[c.req.param('shareId')]
    return values ? ok(JSON.stringify(values)) : errorResponse(404, '共享数据不存在')
  })

  app.post(`${RECORDS}/getEchoColumnByTask`, async (c) => {
    const { childMenuId } = await c.req.json<{ childMenuId: string }>()
    return ok(JSON.stringify(db(taskDefaults)[childMenuId] ?? {}))
  })

  app.get(`${RECORDS}/getMultiBusinessDataList`, (c) => {
    const { menuId = '', taskId } = c.req.query()
    const issued = liveRecordsOf(db, menuId).filter(({ parentTaskId }) => parentTaskId === taskId)
    return ok(issued.map((record) => recordResponse(db, record)))
  })
})
