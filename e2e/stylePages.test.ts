import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

const FIRST = '杭州云栖智能科技有限公司'
const RENAMED = '杭州云栖数据有限公司'

test('a user taps a record on a style page, edits it and returns to the new values', async ({
  phone,
  backend,
}) => {
  const list = await phone.launch('客户中心')
  await tap(list, FIRST)
  const detail = await phone.top('/nativeload/businessdetails/customer/customer-1')
  await tap(detail, '编辑')
  await detail.getByPlaceholder('请输入客户名称').fill(RENAMED)
  await tap(detail, '保存')
  await see(detail, '编辑')
  await tap(detail, '返回')

  await see(list, RENAMED)
  // Each of the three lists is read at the start, and once more on the return.
  await expect.poll(() => backend.requestsTo('/es/query').length).toBe(6)
  expect(await phone.depth()).toBe(1)
})
