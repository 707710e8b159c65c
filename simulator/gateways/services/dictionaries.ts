import { dictionary } from '../../data/formLookups'
import { regions } from '../../data/regions'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  const entriesOf = (type: string) =>
    type === 'location' ? db(regions) : db(dictionary).filter((entry) => entry.type === type)
  const level = (type: string, parent = '') => ok(entriesOf(type).filter((entry) => entry.parent === parent))

  app.get('/basic/unauth/dict/getDictListByType/:type', (c) => level(c.req.param('type')))
  app.get('/basic/unauth/dict/getDictListByParentId/:id', (c) => level('location', c.req.param('id')))
  app.get('/basic/unauth/business/dict/getList/:key/:parent?', (c) =>
    level(c.req.param('key'), c.req.param('parent')),
  )
})
