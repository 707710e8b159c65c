// A unit's tree with its people, level by level.
import { ORGAN, PERSON } from '@/common/types/people'
import { childOrgans, organsOf } from '../../world/organs'
import { peopleOfOrgan } from '../../world/people'
import type { Organ, Person } from '../../world/types'
import { defineService, ok } from '../service'

const ORGAN_USER = '/basic/auth/user/organuser'

const organRow = ({ organId, organName, enterpriseId }: Organ) => ({
  type: ORGAN,
  id: organId,
  organName,
  enterpriseId,
})

const personRow = ({ identityId, userId, realName, userPhoto }: Person) => ({
  type: PERSON,
  id: identityId,
  identityId,
  userId,
  userName: realName,
  photo: userPhoto,
})

export default defineService('units', (app, db) => {
  const rootsOf = (enterpriseId: string) => organsOf(db, enterpriseId).slice(0, 1)

  app.get(`${ORGAN_USER}/getUserEnterpriseList`, (c) => ok(rootsOf(c.var.user.enterpriseId).map(organRow)))

  // A unit's id stands for its root.
  app.get(`${ORGAN_USER}/getOrganAndUserByOrganId`, (c) => {
    const asked = c.req.query('organId') ?? ''
    const organId = rootsOf(asked)[0]?.organId ?? asked
    const organs = childOrgans(db, organId).filter(({ dataSource }) => dataSource !== 'NON_STAFF')
    return ok([...organs.map(organRow), ...peopleOfOrgan(db, organId).map(personRow)])
  })
})
