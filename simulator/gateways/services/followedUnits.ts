// The personal service's view of the units that a user follows. It is reached through a unit's gateway.
import type { Paging } from '@/common/types/envelope'
import { listedUnits } from '../../data/listedUnits'
import { followedUnitIds } from '../../world/follows'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.post('/personal/auth/enterprise/focus/queryMyFocusEnterprisePage', async (c) => {
    const { pageNum, pageSize } = await c.req.json<Paging>()
    const units = listedUnits(db)
    const followed = followedUnitIds(db, c.var.user.userId).flatMap((id) =>
      units.filter(({ enterpriseId }) => enterpriseId === id),
    )
    const list = followed.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    return ok({ list, pageNum, total: followed.length, pages: Math.ceil(followed.length / pageSize) })
  })
})
