// Data for the dialog in which users pick a record: the settings of the dialog, and the levels of a tree of
// records. Lists without a tree come from another service.
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { dialogs } from '../../data/dialogs'
import { queryRecords } from '../records/recordQuery'
import { recordResponse, menuOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

export default defineService('units', (app, db) => {
  app.get('/erp/management/auth/dialog/getDialogDetailsById/:dialogId', (c) => {
    const dialog = db(dialogs)[c.req.param('dialogId')]
    if (!dialog) return errorResponse(404, '弹窗配置不存在')
    const menuDialogList = dialog.menus.map((entry) => {
      const { meta, columns, titleKey } = menuOf(db, entry.menuId)
      const { menuName, instantRoute } = meta
      const titleList = [{ titleKey, titleName: `${menuName}名称`, minWidth: 200 }, ...columns]
      return { menuName, instantRoute, queryAll: true, styleType: '1', titleList, ...entry }
    })
    const { dialogName, width = '800px', height = '600px' } = dialog
    return ok({ dialogName, width, height, menuDialogList })
  })

  app.post('/erp/business/auth/business/es/queryForTree', async (c) => {
    const { parentId, ...query } = await c.req.json<BusinessListQuery & { parentId: string }>()
    const level = queryRecords(db, undefined, query).filter((record) => (record.parentId ?? '') === parentId)
    return ok(level.map((record) => recordResponse(db, record)))
  })
})
