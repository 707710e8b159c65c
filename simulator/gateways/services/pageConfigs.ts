import { pageConfigs } from '../../data/alumni/archive'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.get('/basic/auth/menu/queryModelPageConfig/:menuId', (c) =>
    ok(db(pageConfigs)[c.req.param('menuId')] ?? null),
  )
})
