import { openAccount } from '@testing/account'
import { see, seeToast } from '@testing/screen'
import { expect, test } from 'vitest'

test('every identity is listed, and a missing post is named so', async () => {
  await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-1' }, 'zhangmin')
  await see('职位办公室主任所在机构财务部身份暂无职位暂无')
})

test('a unit that is not the current one is asked at its own gateway', async () => {
  await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-3' })
  await see('职位销售顾问')
})

test('for a unit that the registry does not know no identities are asked', async () => {
  const { backend } = await openAccount('/myenterpriseDetail', { enterpriseId: 'unit-0' })
  await seeToast('查询单位信息失败')
  expect(backend.requestsTo('IdentityList')).toEqual([])
})
