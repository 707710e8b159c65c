import { beforeEach, expect, test } from 'vitest'
import type { Page } from '@/common/types/envelope'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { DEFAULT_IDENTITY } from '../../world/people'
import { createBackend } from '../backend'
import { gatewayUrl } from '../hosts'

const backend = createBackend()
beforeEach(() => backend.reset())

async function send<Data>(method: string, operation: string, body?: object) {
  const url = `${gatewayUrl('business', 80)}/erp/business/auth/business/${operation}`
  const headers = { Authorization: backend.loginInfo(DEFAULT_IDENTITY, 80)?.token ?? '' }
  const response = await backend.fetch(new Request(url, { method, headers, body: JSON.stringify(body) }))
  return ((await response.json()) as { data: Data }).data
}

const query = (keys: BusinessListQuery, pageNum = 1) =>
  send<Page<BusinessRecord>>('POST', `es/query?pageNum=${pageNum}`, { menuId: 'menu-customer', ...keys })

test.each<[BusinessListQuery, number]>([
  [{}, 25],
  [{ keywordValue: '云栖' }, 2],
  [{ labelId: 'label-important', queryPersonalFlag: '1' }, 2],
  [{ customSearchMap: { select_status: 'won,paused' } }, 10],
  [{ searchValueList: [{ searchKey: 'numberrange_process', rangeStart: 9, rangeEnd: '35' }] }, 15],
  [{ menuId: 'menu-visit', parentBusinessId: 'customer-1' }, 3],
  [{ menuId: 'menu-seal', customSearchMap: { select_kind: 'contract', business_status: '1,2' } }, 2],
  [{ menuId: 'menu-archive' }, 5000],
])('a query only returns the matching records (%j: %i)', async (keys, total) => {
  expect((await query(keys)).total).toBe(total)
})

test('a new record is the first in the list', async () => {
  const { id } = await send<BusinessRecord>('POST', 'save', {
    menuId: 'menu-customer',
    businessData: { input_name: '新客户' },
    childrenList: [{ menuId: 'menu-visit', businessData: { input_subject: '初访' } }],
  })
  expect((await query({})).list[0]).toMatchObject({ id, keywordValue: '新客户', identityName: '王芳' })
  const visits = await query({ menuId: 'menu-visit', parentBusinessId: id })
  expect(visits.list.map(storedValues)).toMatchObject([{ businessinput_customer: { businessId: id } }])

  await send('DELETE', `deleteByLogic/${id}`)
  expect((await query({}, 3)).list).toHaveLength(5)
  expect(await send('GET', `get/${id}`)).toMatchObject({ delFlag: '1' })
})
