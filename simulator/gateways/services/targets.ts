import { findTarget, rootTargetOf } from '../../world/targets'
import { findRecord } from '../records/recordStore'
import { defineService, ok, refuse } from '../service'

export default defineService('units', (app, db) => {
  app.get('/target/auth/item/queryItemMasterBriefById/:itemId', (c) => {
    const target = findTarget(db, c.req.param('itemId'))
    if (!target) return refuse(404, '目标不存在')
    const { itemId: rootItemId, businessId } = rootTargetOf(db, target)
    const menuId = businessId && findRecord(db, businessId)?.menuId
    return ok({ itemId: target.itemId, itemName: target.itemName, rootItemId, businessId, menuId })
  })
})
