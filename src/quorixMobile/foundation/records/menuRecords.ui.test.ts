import { createRecord } from '@simulator/gateways/records/recordStore'
import { DEFAULT_IDENTITY, findPerson } from '@simulator/world/people'
import { startMainModule } from '@testing/mainModule'
import { eventually } from '@testing/screen'
import { expect, it } from 'vitest'
import { getChildrenPage } from '../api/businessApi'
import { ANY_ROUTE } from '../types/record'
import { useMenuPages } from './useMenuPages'
import { useMenuRecords } from './useMenuRecords'

it('further records follow those that are held, also after a reload has replaced the first', async () => {
  const { backend } = startMainModule()
  const query = { menuId: 'menu-annual', parentBusinessId: 'annual-1' }
  const menus = useMenuPages(() => getChildrenPage(ANY_ROUTE, query))
  await menus.reload()
  const [steps, budgets] = menus.menus.value.map((menu) => useMenuRecords(menu, 'annual-1'))
  const seeRows = (count: number) => eventually(() => expect(steps?.rows.value).toHaveLength(count))
  await seeRows(5)
  await steps?.loadMore()
  await steps?.loadMore()
  await seeRows(20)

  const menuId = 'menu-goal-step'
  const user = findPerson(backend.db, DEFAULT_IDENTITY)!
  createRecord(backend.db, user, { menuId, parentBusinessId: 'annual-1', businessData: {}, showData: {} })
  await menus.reload()
  await seeRows(5)
  while (await steps?.loadMore());
  expect(new Set(steps?.rows.value.map(({ id }) => id)).size).toBe(24)
  expect(steps?.state.value).toBe('finished')
  expect(budgets?.state.value).toBe('finished')
})
