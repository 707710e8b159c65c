import { ALUMNI_MENU } from '../../data/menus/alumni'
import { NON_STAFF } from '../../world/types'
import { ALUMNI } from '../../world/units'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.get('/basic/unauth/enterprise/config/queryEnterpriseUserType/:appKey/:userType/:enterpriseId', (c) =>
    ok(
      db.enterpriseId === ALUMNI && c.req.param('userType') === NON_STAFF
        ? {
            menuId: ALUMNI_MENU,
            instantRoute: 'alumnus',
            userNameKey: 'input_name',
            mobileKey: 'input_phone',
            modelId: 'model-alumni',
          }
        : null,
    ),
  )
})
