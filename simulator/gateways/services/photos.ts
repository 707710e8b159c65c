import { findFile } from '../../world/files'
import { findIdentity } from '../../world/roster'
import { findUnit } from '../../world/units'
import { fileResponse } from '../fileResponse'
import { defineService, ok } from '../service'

/**
 * The photos of people and the logos of units, by the id of the person or the unit. If somebody has no photo,
 * the response is a grey placeholder.
 */
export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/registry/identity/photo/:identityId', (c) => {
    const identity = findIdentity(db, c.req.param('identityId'))
    return fileResponse(identity && findFile(db, identity.photo || 'portrait-none'))
  })

  app.get('/registry/unauth/registry/enterprise/logo/:enterpriseId', (c) => {
    const unit = findUnit(db, c.req.param('enterpriseId'))
    return fileResponse(unit && findFile(db, unit.enterpriseLogo || 'logo-none'))
  })

  // Returns the id of a photo or logo instead of the image itself. Pages about a person or a unit need this
  // id.
  app.get('/registry/unauth/photo/:id', (c) => {
    const id = c.req.param('id')
    return ok(findUnit(db, id)?.enterpriseLogo ?? findIdentity(db, id)?.photo)
  })
})
