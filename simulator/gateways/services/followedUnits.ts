// Lists the units that a user follows, and changes this list. Clients send these requests to the gateway of a
// unit, although the paths begin with "/personal".
import type { Paging } from '@/common/types/envelope'
import { listedUnits } from '../../data/listedUnits'
import { unitsLinkedByUser } from '../../data/unitsLinkedByUser'
import { followedUnitIds, setFollowing } from '../../world/follows'
import { defineService, ok } from '../service'

const FOCUS = '/personal/auth/enterprise/focus'

export default defineService('units', (app, db) => {
  app.post(`${FOCUS}/whetherHasFocus/:id`, (c) =>
    ok(followedUnitIds(db, c.var.user.userId).includes(c.req.param('id'))),
  )
  app.post(`${FOCUS}/add/:id`, (c) => ok(setFollowing(db, c.var.user.userId, c.req.param('id'), true)))
  app.post(`${FOCUS}/cancel/:id`, (c) => ok(setFollowing(db, c.var.user.userId, c.req.param('id'), false)))

  app.post(`${FOCUS}/queryMyFocusEnterprisePage`, async (c) => {
    const {
      pageNum,
      pageSize,
      enterpriseName = '',
    } = await c.req.json<Paging & { enterpriseName?: string }>()
    const units = [...listedUnits(db), ...db(unitsLinkedByUser)]
    const followed = followedUnitIds(db, c.var.user.userId).flatMap((id) =>
      units.filter((unit) => unit.enterpriseId === id && unit.enterpriseName.includes(enterpriseName)),
    )
    const list = followed.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    return ok({ list, pageNum, total: followed.length, pages: Math.ceil(followed.length / pageSize) })
  })
})
