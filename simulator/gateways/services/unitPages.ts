// Paged lists of units: all registered units, the units that the user follows, and recommended units.
import type { Paging } from '@/common/types/envelope'
import type { UnitFilter } from '@/mobile/api/addressBookService'
import { listedUnits } from '../../data/listedUnits'
import { registeredUnits } from '../../data/registeredUnits'
import { followedUnitIds } from '../../world/follows'
import { defineService, ok, pageOf } from '../service'

const codes = [
  'enterpriseCategory',
  'industryCategory1',
  'industryCategory2',
  'province',
  'city',
  'district',
] as const

export default defineService(['registry', 'units'], (app, { everywhere: db }) => {
  app.post('/registry/auth/enterprise/query', async (c) => {
    const filter = await c.req.json<UnitFilter>()
    const found = db(registeredUnits).filter(
      (unit) =>
        unit.enterpriseName.includes(filter.enterpriseName.trim()) &&
        codes.every((code) => !filter[code] || unit[code] === filter[code]),
    )
    const { list, pageNum, pages } = pageOf(c, found)
    return ok({ list, pageNum, pages })
  })

  app.get('/registry/auth/registry/getMyRecentlyQueryFollowIdentityList', (c) => {
    const followed = followedUnitIds(db, c.var.user.userId)
    return ok(
      pageOf(
        c,
        listedUnits(db).filter(({ enterpriseId }) => followed.includes(enterpriseId)),
      ),
    )
  })

  app.post('/share/auth/enterprise/recommend/query', async (c) => {
    const { pageNum, pageSize } = await c.req.json<Paging>()
    const units = db(registeredUnits).filter(({ industryCategory2 }) => industryCategory2 === 'I101')
    const all = [
      ...units,
      ...db(registeredUnits).filter(({ industryCategory1 }) => industryCategory1 === 'I30'),
    ]
    const list = all.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    return ok({ list, pageNum, pages: Math.ceil(all.length / pageSize) })
  })
})
