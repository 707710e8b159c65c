import { prepareMainModule } from '@testing/mainModule'
import { seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'
import { confirmAndDeleteRecord } from './confirmAndDeleteRecord'
import { deleteRecordWithoutAsking } from './deletion'

test('a second attempt to delete a record succeeds if the record is already deleted', async () => {
  const { backend } = prepareMainModule()
  const remove = () => deleteRecordWithoutAsking('customer', 'customer-1').then(Boolean, () => 'failed')
  for (const fault of ['dropped', 403, 'lost'] as const) {
    backend.failNext('deleteByLogic', fault)
    expect(await remove()).toBe('failed')
  }
  backend.failNext('deleteByLogic', 400)
  expect(await remove()).not.toBe('failed')
})

test('the user reads why the server refuses to delete a record', async () => {
  const { backend } = prepareMainModule()
  backend.failNext('deleteByLogic', 400, { message: '该客户还有未完成的订单' })
  const isDeleted = confirmAndDeleteRecord('customer', 'customer-1')
  await tap('确认')
  expect(await isDeleted).toBe(false)
  await seeToast('删除失败：该客户还有未完成的订单')
})
