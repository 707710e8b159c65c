import { findFile } from '../../world/files'
import { findIdentity } from '../../world/roster'
import { findUnit } from '../../world/units'
import { fileAnswer } from '../fileAnswer'
import { defineService, ok } from '../service'

/** Pictures by the id of whom they show. Someone without one gets a grey stand-in. */
export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/registry/identity/photo/:identityId', (c) => {
    const identity = findIdentity(db, c.req.param('identityId'))
    return fileAnswer(identity && findFile(db, identity.photo || 'portrait-none'))
  })

  app.get('/registry/unauth/registry/enterprise/logo/:enterpriseId', (c) => {
    const unit = findUnit(db, c.req.param('enterpriseId'))
    return fileAnswer(unit && findFile(db, unit.enterpriseLogo || 'logo-none'))
  })

  // The file id only, for a page whose record is a person or a unit.
  app.get('/registry/unauth/photo/:id', (c) => {
    const id = c.req.param('id')
    return ok(findUnit(db, id)?.enterpriseLogo ?? findIdentity(db, id)?.photo)
  })
})
