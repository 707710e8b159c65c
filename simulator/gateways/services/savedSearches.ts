// The searches that a user has saved for the list of recommended work. The newest search is the first, and
// becomes the default.
import { savedSearches } from '../../data/workLabels'
import { newId } from '../../world/db'
import { defineService, ok, pageOf, errorResponse } from '../service'

const SEARCHES = '/target/auth/work/assemble/search'

export default defineService('units', (app, db) => {
  const searchesOf = (identityId: string) => db(savedSearches).filter((row) => row.identityId === identityId)

  function makeDefault(identityId: string, id: string) {
    for (const search of searchesOf(identityId)) search.isDefault = search.id === id
    return ok(true)
  }

  app.post(`${SEARCHES}/queryMySearchPage`, (c) => ok(pageOf(c, searchesOf(c.var.user.identityId))))

  app.get(`${SEARCHES}/queryDefault`, (c) =>
    ok(searchesOf(c.var.user.identityId).find(({ isDefault }) => isDefault)),
  )

  app.post(`${SEARCHES}/save`, async (c) => {
    const { identityId } = c.var.user
    const { searchJson } = await c.req.json<{ searchJson: string }>()
    const id = newId(db, 'search')
    db(savedSearches).unshift({ id, identityId, searchJson, isDefault: false })
    return makeDefault(identityId, id)
  })

  app.post(`${SEARCHES}/switch/:id`, (c) => {
    const { identityId } = c.var.user
    const search = searchesOf(identityId).find(({ id }) => id === c.req.param('id'))
    return search ? makeDefault(identityId, search.id) : errorResponse(404, '查询条件不存在')
  })

  app.post(`${SEARCHES}/remove`, async (c) => {
    const { searchIdList } = await c.req.json<{ searchIdList: string[] }>()
    for (const search of searchesOf(c.var.user.identityId))
      if (searchIdList.includes(search.id)) db(savedSearches).splice(db(savedSearches).indexOf(search), 1)
    return ok(true)
  })
})
