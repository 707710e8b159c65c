import { openAccount } from '@testing/account'
import { see, seeToast } from '@testing/screen'
import { expect, test } from 'vitest'

test('lists all positions that the user has in a unit', async () => {
  await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-1' }, 'zhangmin')
  await see('职位办公室主任所在机构财务部身份暂无职位暂无')
})

test("the user's job position in a unit is loaded from the server of this unit", async () => {
  await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-3' })
  await see('职位销售顾问')
})

test('no positions are requested for an unknown unit', async () => {
  const { backend } = await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-0' })
  await seeToast('查询单位信息失败')
  expect(backend.requestsTo('IdentityList')).toEqual([])
})
