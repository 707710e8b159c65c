import { pathTo } from '../../world/organs'
import { findPerson } from '../../world/people'
import { personDetails } from '../personDetails'
import { defineService, ok, errorResponse } from '../service'

export default defineService('units', (app, db) => {
  app.get('/basic/auth/organuser/es/queryBusinessESMetaByIdentityId/:id/:menuId', (c) => {
    const person = findPerson(db, c.req.param('id'))
    if (!person) return errorResponse(400, '该校友不在本校')
    const [, faculty, year, group] = pathTo(db, person.organId).map(({ organName }) => organName)
    return ok({ ...personDetails(db, person), schoolName: faculty, gradeName: year, className: group })
  })
})
