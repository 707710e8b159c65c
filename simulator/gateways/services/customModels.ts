// Endpoints for models (services that the administrators of a unit have set up). The `command` in the request
// says what a model should do.
import type { DirectoryQuery, ModelQuery } from '@/common/org/nonStaffApi'
import { directories } from '../../data/alumni/directory'
import { runModelCommand } from '../models/commands'
import { defineService, ok, pageOf } from '../service'

const MODEL = '/erp/:route/auth/business/custom/model'

export default defineService('units', (app, db) => {
  app.post('/basic/auth/contact/search/config/query', async (c) => {
    const query = await c.req.json<DirectoryQuery>()
    return ok(
      db(directories).find(
        ({ enterpriseId, dataSource }) =>
          enterpriseId === query.enterpriseId && dataSource === query.dataSource,
      ),
    )
  })

  for (const operation of ['singleQuery', 'multiQueryList', 'operate'])
    app.post(`${MODEL}/${operation}`, async (c) =>
      ok(runModelCommand(db, await c.req.json<ModelQuery>(), c.var.user)),
    )

  app.post(`${MODEL}/multiModelQueryPage`, async (c) =>
    ok(pageOf(c, runModelCommand(db, await c.req.json<ModelQuery>(), c.var.user) as unknown[])),
  )
})
