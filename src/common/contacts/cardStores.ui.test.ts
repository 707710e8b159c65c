import { installShell } from '@testing/shell'
import { beforeEach, expect, test } from 'vitest'
import { localUnitCards, othersCards } from './cardStores'

const ME = 'user-1'
const KEY = `myLocalEnterpriseList${ME}`

let storage: Map<string, unknown>
const stored = () => storage.get(KEY) as { id: string; enterpriseName?: string }[]
const names = () => stored().map((card) => card.enterpriseName)

beforeEach(() => {
  storage = new Map()
  installShell(undefined, storage)
})

test('contact cards that are added at the same time are all saved', async () => {
  await Promise.all(['甲', '乙', '甲'].map((enterpriseName) => localUnitCards.append(ME, { enterpriseName })))
  expect(names()).toEqual(['甲', '乙', '甲'])
  expect(new Set(stored().map(({ id }) => id)).size).toBe(3)
  expect(stored()[0]?.id).toMatch(/^\d{13}$/)
})

test('a new contact card cannot have the name of another card', async () => {
  const first = await localUnitCards.save(ME, { enterpriseName: '青禾' })
  await localUnitCards.save(ME, { enterpriseName: '青禾 ' })
  await expect(localUnitCards.save(ME, { enterpriseName: '青禾' })).rejects.toThrow(
    '本地已存在同名单位，无法保存',
  )
  expect(first.openTime).toMatch(/^\d{13}$/)

  await localUnitCards.save(ME, { ...first, enterpriseName: '远山' })
  expect(names()).toEqual(['远山', '青禾 '])
  await expect(localUnitCards.save(ME, { id: '1', enterpriseName: '丙' })).rejects.toThrow('保存失败')
  expect(names()).toHaveLength(2)
})

test('changing or deleting one contact card does not delete any other card', async () => {
  storage.set(`myNewCardList1${ME}`, [
    { id: '', name: '无号' },
    { id: '7', name: '王芳', title: '经理' },
  ])
  await othersCards.changeFields(ME, '7', { openTime: '' })
  expect(await othersCards.read(ME)).toContainEqual({ id: '7', name: '王芳', title: '经理', openTime: '' })
  expect(await othersCards.remove(ME, '7')).toEqual([{ id: '', name: '无号' }])
})

test('editing an old contact card that has no id does not create a second card', async () => {
  storage.set(KEY, [{ id: '7', enterpriseName: '青禾' }, { enterpriseName: '远山' }])
  const found = await localUnitCards.find(ME, { enterpriseName: '远山' })
  expect(found?.id).toMatch(/^\d{13}$/)
  await localUnitCards.changeFields(ME, found?.id ?? '', { remark: '已搬迁' })
  expect(stored()).toEqual([
    { id: '7', enterpriseName: '青禾' },
    { ...found, remark: '已搬迁' },
  ])
})

test('a contact card without an id can be changed and deleted', async () => {
  const [first, second] = [{ name: '无号' }, { id: '', name: '无号' }]
  storage.set(`myNewCardList1${ME}`, [first, second])
  await othersCards.changeFields(ME, second, { like: '1' })
  expect(await othersCards.remove(ME, first)).toEqual([{ id: '', name: '无号', like: '1' }])
  await expect(othersCards.changeFields(ME, first, { like: '1' })).rejects.toThrow('保存失败')
})
