import { dictionary } from '../../data/formLookups'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  const level = (type: string, parent = '') =>
    ok(db(dictionary).filter((entry) => entry.type === type && entry.parent === parent))

  app.get('/basic/unauth/dict/getDictListByType/:type', (c) => level(c.req.param('type')))
  app.get('/basic/unauth/dict/getDictListByParentId/:id', (c) => level('location', c.req.param('id')))
  app.get('/basic/unauth/business/dict/getList/:key/:parent?', (c) =>
    level(c.req.param('key'), c.req.param('parent')),
  )
})
