// The public lists of a unit's organisations, for people who are no members yet.
import { childOrgans, findOrgan, organsOf, pathTo } from '../../world/organs'
import type { Organ } from '../../world/types'
import { defineService, ok } from '../service'

const row = ({ organId, organName, enterpriseId, parentId }: Organ) => ({
  organId,
  organName,
  enterpriseId,
  parentId,
})

export default defineService('units', (app, db) => {
  // A unit's id stands for its root.
  app.get('/basic/unauth/registry/getOrganListByParentId', (c) => {
    const asked = c.req.query('organId') ?? ''
    const parent = findOrgan(db, asked) ?? organsOf(db, asked)[0]
    return ok(parent ? childOrgans(db, parent.organId).map(row) : [])
  })

  app.get('/basic/unauth/registry/getOrganListByOrganName', (c) => {
    const name = c.req.query('organName') ?? ''
    const [, ...organs] = organsOf(db, c.req.query('enterpriseId') ?? '')
    const found = organs.filter(({ organName }) => organName.includes(name))
    return ok(
      found.map((organ) => {
        const names = pathTo(db, organ.organId).map(({ organName }) => organName)
        return { ...row(organ), organPathName: names.slice(1).join('/') }
      }),
    )
  })
})
