// Requests of the address book. They are always sent to the gateway of the user's own unit, even if they are
// about another unit.
import type { Paging } from '@/common/types/envelope'
import { addressBookMenusOf } from '../../data/addressBookMenus'
import { unitsLinkedByUser, usersWithLinks } from '../../data/unitsLinkedByUser'
import { findOrgan } from '../../world/organs'
import { peopleOfUnit } from '../../world/people'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.get('/basic/auth/addressbook/menu/findMenuListByEnterpriseId/:id', (c) =>
    ok(addressBookMenusOf(c.req.param('id'))),
  )

  app.get('/basic/auth/user/organuser/findReallyList', (c) => {
    const { userName = '', enterpriseId = '', dataSource } = c.req.query()
    const found = peopleOfUnit(db.everywhere, enterpriseId).filter(
      ({ realName, organId }) =>
        realName.includes(userName) && findOrgan(db.everywhere, organId)?.dataSource === dataSource,
    )
    return ok(
      found.map(({ userId, realName, userPhoto }) => ({ userId, userName: realName, photo: userPhoto })),
    )
  })

  app.post('/personal/auth/custom/enterprise/queryMyCustomEnterprisePage', async (c) => {
    const { pageNum, pageSize } = await c.req.json<Paging>()
    const units = usersWithLinks.includes(c.var.user.userId) ? db(unitsLinkedByUser) : []
    const list = units.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    return ok({ list, pageNum, pages: Math.ceil(units.length / pageSize) })
  })
})
