// A unit's organisations and people, as pickers ask for them. To a picker the root has the id of the unit.
import type { LevelQuery } from '@/quorixMobile/form-engine/runtime/api/peopleApi'
import { childOrgans, findOrgan, organOrRoot, organsOf, pathNameOf } from '../../world/organs'
import { peopleOfOrgan, peopleOfUnit, type Person } from '../../world/people'
import { STAFF, type Organ } from '../../world/types'
import { defineService, ok, refuse } from '../service'

const organNode = ({ organId, organName }: Organ) => ({ id: organId, name: organName, type: '1' })

const personNode = ({ identityId, userId, realName, userPhoto }: Person) => ({
  id: identityId,
  userId,
  name: realName,
  type: '2',
  photo: userPhoto,
})

export default defineService('units', (app, db) => {
  function codeOf({ organId, enterpriseId }: Organ) {
    const position = organsOf(db, enterpriseId).findIndex((organ) => organ.organId === organId)
    return `BM${String(position).padStart(3, '0')}`
  }

  app.post('/basic/auth/business/user/queryBusinessTree', async (c) => {
    const { organId, queryType, dataSource = STAFF } = await c.req.json<LevelQuery>()
    const parent = organOrRoot(db, organId)
    if (!parent) return refuse(400, '机构不存在')
    const organs = childOrgans(db, parent.organId).filter((organ) => organ.dataSource === dataSource)
    const listsPeople = queryType === '2' && parent.dataSource === dataSource
    const people = listsPeople ? peopleOfOrgan(db, parent.organId) : []
    return ok([...organs.map(organNode), ...people.map(personNode)])
  })

  app.get('/basic/auth/user/contacts/searchUser', (c) => {
    const keyword = c.req.query('keyword') ?? ''
    const isStaff = ({ organIds }: Person) => organIds.some((id) => findOrgan(db, id)?.dataSource === STAFF)
    const found = peopleOfUnit(db, c.var.user.enterpriseId).filter(({ realName }) =>
      realName.includes(keyword),
    )
    return ok(found.filter(isStaff).map(personNode))
  })

  app.get('/basic/auth/user/organ/getOrganDetailsById/:id', (c) => {
    const organ = organOrRoot(db, c.req.param('id'))
    if (!organ) return ok()
    const parent = findOrgan(db, organ.parentId)
    return ok({
      ...organ,
      organCode: codeOf(organ),
      organPath: pathNameOf(db, organ.organId),
      parentId: parent && !parent.parentId ? parent.enterpriseId : organ.parentId,
      parentName: parent?.organName,
      parentPath: pathNameOf(db, organ.parentId),
    })
  })
})
