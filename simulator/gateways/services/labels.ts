import { labels } from '../../data/menus/customers'
import { newId } from '../../world/db'
import { labelsOf, lastUsedLabel } from '../records/labelStore'
import { menuOf, recordOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

const LABELS = '/erp/:route/auth/label'

interface NamedLabel {
  menuId: string
  labelId?: string
  labelName: string
}

export default defineService('units', (app, db) => {
  function relabel(businessIds: string[], change: { added?: string; removed?: string }) {
    for (const record of businessIds.map((id) => recordOf(db, id))) {
      const kept = record.labelIds.filter((id) => id !== change.removed && id !== change.added)
      record.labelIds = change.added ? [...kept, change.added] : kept
    }
    return ok(true)
  }

  const isTaken = ({ menuId, labelId, labelName }: NamedLabel) =>
    labelsOf(db, menuId).some((label) => label.labelName === labelName && label.labelId !== labelId)

  app.get(`${LABELS}/getLabelList/:menuId`, (c) =>
    ok(labelsOf(db, menuOf(db, c.req.param('menuId')).meta.menuId)),
  )

  app.get(`${LABELS}/recently/getMyRecentlyMenuLabelByMenuId/:menuId`, (c) =>
    ok(lastUsedLabel(db, c.var.user, c.req.param('menuId')) ?? null),
  )

  app.post(`${LABELS}/addLabel`, async (c) => {
    const body = await c.req.json<NamedLabel>()
    if (isTaken(body)) return errorResponse(400, '标签名称已存在')
    const labelId = newId(db, 'label')
    db(labels).push({ labelId, labelName: body.labelName, menuId: menuOf(db, body.menuId).meta.menuId })
    return ok(labelId)
  })

  app.post(`${LABELS}/modifyLabel`, async (c) => {
    const body = await c.req.json<NamedLabel>()
    const label = labelsOf(db, body.menuId).find(({ labelId }) => labelId === body.labelId)
    if (!label) return errorResponse(404, '标签不存在')
    if (isTaken(body)) return errorResponse(400, '标签名称已存在')
    label.labelName = body.labelName
    return ok(true)
  })

  app.delete(`${LABELS}/delete/:labelId`, (c) => {
    const at = db(labels).findIndex(({ labelId }) => labelId === c.req.param('labelId'))
    if (at < 0) return errorResponse(404, '标签不存在')
    db(labels).splice(at, 1)
    return ok(true)
  })

  app.post(`${LABELS}/copyRecordsToLabel`, async (c) => {
    const body = await c.req.json<{ labelId: string; businessIds: string[] }>()
    return relabel(body.businessIds, { added: body.labelId })
  })

  app.post(`${LABELS}/moveLabelRecordsToNewLabel`, async (c) => {
    const body = await c.req.json<{ fromLabelId: string; toLabelId: string; businessIds: string[] }>()
    return relabel(body.businessIds, { added: body.toLabelId, removed: body.fromLabelId })
  })

  app.post(`${LABELS}/removeRecordsToLabel`, async (c) => {
    const body = await c.req.json<{ labelId: string; businessIds: string[] }>()
    return relabel(body.businessIds, { removed: body.labelId })
  })
})
