import { labels } from '../../data/menus/customers'
import { menuOf, recordOf } from '../records/recordStore'
import { defineService, ok, refuse } from '../service'

const LABELS = '/erp/:route/auth/label'

export default defineService('units', (app, db) => {
  function relabel(businessIds: string[], added: string, removed?: string) {
    for (const record of businessIds.map((id) => recordOf(db, id)))
      record.labelIds = [...record.labelIds.filter((id) => id !== removed && id !== added), added]
    return ok(true)
  }

  function labelsOf(menuId: string) {
    const { meta } = menuOf(db, menuId)
    return db(labels).filter((label) => label.menuId === meta.menuId)
  }

  app.get(`${LABELS}/getLabelList/:menuId`, (c) => ok(labelsOf(c.req.param('menuId'))))

  app.post(`${LABELS}/addLabel`, async (c) => {
    const { menuId, labelName } = await c.req.json<{ menuId: string; labelName: string }>()
    if (labelsOf(menuId).some((label) => label.labelName === labelName)) return refuse(400, '标签名称已存在')
    const labelId = `label-${db(labels).length + 1}`
    db(labels).push({ labelId, labelName, menuId })
    return ok(labelId)
  })

  app.post(`${LABELS}/copyRecordsToLabel`, async (c) => {
    const body = await c.req.json<{ labelId: string; businessIds: string[] }>()
    return relabel(body.businessIds, body.labelId)
  })

  app.post(`${LABELS}/moveLabelRecordsToNewLabel`, async (c) => {
    const body = await c.req.json<{ fromLabelId: string; toLabelId: string; businessIds: string[] }>()
    return relabel(body.businessIds, body.toLabelId, body.fromLabelId)
  })
})
