// Lists and details of records, for visitors who have no token. The public pages of a unit load them here.
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { dbOfUnit } from '../../world/db'
import { queryRecords } from '../records/recordQuery'
import { recordResponse, findRecord, menuOf } from '../records/recordStore'
import { defineService, ok, pageOf, Refused } from '../service'

const RECORDS = '/erp/:route/unauth/business'

export default defineService('units', (app, db) => {
  app.post(`${RECORDS}/es/query`, async (c) => {
    const query = await c.req.json<BusinessListQuery & { enterpriseId?: string }>()
    if (!query.enterpriseId) throw new Refused(400, '缺少单位信息')
    const unit = dbOfUnit(db, query.enterpriseId)
    const page = pageOf(c, queryRecords(unit, undefined, query))
    return ok({ ...page, list: page.list.map((record) => recordResponse(unit, record)) })
  })

  // This request does not name the unit, so the record is searched in all units.
  app.get(`${RECORDS}/get/:id`, (c) => {
    const all = db.everywhere
    const record = findRecord(all, c.req.param('id'))
    if (!record || record.delFlag === '1') return ok(null)
    return ok(
      menuOf(all, record.menuId).meta.instantRoute === c.req.param('route')
        ? recordResponse(all, record)
        : null,
    )
  })
})
