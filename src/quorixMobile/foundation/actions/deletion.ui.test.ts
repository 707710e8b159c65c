import { prepareMainModule } from '@testing/mainModule'
import { expect, test } from 'vitest'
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
