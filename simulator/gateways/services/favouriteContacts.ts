import { favouriteContacts } from '../../data/favouriteContacts'
import { findPerson } from '../../world/people'
import { defineService, ok } from '../service'

export default defineService('registry', (app, db) => {
  app.get('/registry/auth/user/favorite/contacts/getMyEnterpriseContactsIdentityList', (c) => {
    const identityIds = db(favouriteContacts)[c.var.user.userId] ?? []
    const people = identityIds.flatMap((identityId) => findPerson(db, identityId) ?? [])
    return ok(
      people.map(({ identityId, realName, userPhoto, userId, enterpriseId, enterpriseName }) => ({
        identityId,
        identityName: realName,
        identityPhoto: userPhoto,
        userId,
        enterpriseId,
        enterpriseName,
      })),
    )
  })
})
