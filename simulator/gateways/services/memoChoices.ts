// The choices that the memo pages offer (labels, sources and types of reminder), and the server's time.
import type { MemoLabel } from '@/memorandum/core/record'
import { memoLabels, memoSources, remindTypes } from '../../data/memoChoices'
import { timeText } from '../../world/clock'
import { newId } from '../../world/db'
import { defineService, ok, pageOf, errorResponse } from '../service'

const AUTH = '/memorandum/auth'

export default defineService('units', (app, db) => {
  app.get(`${AUTH}/label/getLabel`, (c) =>
    ok(db(memoLabels).filter(({ identityId }) => identityId === c.var.user.identityId)),
  )

  app.post(`${AUTH}/label/save`, async (c) => {
    const { labelName, labelColor } = await c.req.json<MemoLabel>()
    if (!labelName) return errorResponse(400, '标签名称不能为空')
    const id = newId(db, 'memo-label')
    db(memoLabels).push({ id, labelName, labelColor, identityId: c.var.user.identityId })
    return ok(id)
  })

  app.get(`${AUTH}/config/getListByGroup`, (c) =>
    ok(c.req.query('configGroup') === 'MEMO_SOURCE_TYPE' ? memoSources : []),
  )
  app.get(`${AUTH}/remindtype/list`, (c) => ok(pageOf(c, remindTypes)))
  app.get(`${AUTH}/app/memorandum/getSysDate`, () => ok(timeText()))
})
