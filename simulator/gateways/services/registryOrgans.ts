// Public lists of the organisations of a unit, for people who are not members yet.
import { childOrgans, organOrRoot, organsOf, pathTo } from '../../world/organs'
import type { Organ } from '../../world/types'
import { defineService, ok } from '../service'

const row = ({ organId, organName, enterpriseId, parentId }: Organ) => ({
  organId,
  organName,
  enterpriseId,
  parentId,
})

export default defineService('units', (app, db) => {
  app.get('/basic/unauth/registry/getOrganListByParentId', (c) => {
    const parent = organOrRoot(db, c.req.query('organId') ?? '')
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
