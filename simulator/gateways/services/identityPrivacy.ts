// The privacy settings of people in a directory: what others may see of their record.
import type { IdentityPrivacy } from '@/quorixMobile/membership/api/nonStaffApi'
import { privacies, privacyColumns } from '../../data/alumni/privacy'
import { defineService, ok } from '../service'

const PRIVACY = '/basic/auth/identity/privacy'

export default defineService('units', (app, db) => {
  app.get(`${PRIVACY}/queryPrivacyColumnList`, () => ok(db(privacyColumns)))
  app.get(`${PRIVACY}/queryMyPrivacy`, (c) => ok(db(privacies)[c.var.user.identityId] ?? {}))
  app.post(`${PRIVACY}/modifyIdentityPrivacy`, async (c) => {
    const { encryptedSet, visible } = await c.req.json<IdentityPrivacy>()
    db(privacies)[c.var.user.identityId] = { encryptedSet, visible }
    return ok()
  })
})
