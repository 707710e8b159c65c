import { expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { Refusal, TransportFailure } from '../http/failure'
import { useSavesInTurn } from './useSavesInTurn'

const lost = () => Promise.reject(new TransportFailure('timeout', ''))
const refusal = new Refusal({ status: 400, data: null })
const unreadable = new Refusal({ status: 0, data: undefined })

test.each([
  ['the change itself, if only the response was lost', 'new', 'new', true],
  ['the value that another phone has saved meanwhile', 'other', 'other', false],
  ['the last saved value, if the current one cannot be loaded', undefined, 'old', false],
])('the page shows the stored value after a failed save: %s', async (_, stored, expected, isSaved) => {
  const shown = shallowRef<string | undefined>('old')
  const read = () => (stored ? Promise.resolve(stored) : lost())
  const { change } = useSavesInTurn({ shown, read, save: lost })
  expect(await change(() => 'new')).toBe(isSaved)
  expect(shown.value).toBe(expected)
})

test.each([
  ['was lost', lost],
  ['is unreadable', () => Promise.reject(unreadable)],
])(
  'a stored change counts as saved if the response %s, even if the server returns other fields',
  async (_, save) => {
    const shown = shallowRef<Record<string, string> | undefined>({ area: 'old', logo: 'old' })
    const stored = { name: 'new', logo: 'from another phone' }
    const { change } = useSavesInTurn({
      shown,
      read: () => Promise.resolve<Record<string, string>>(stored),
      save,
    })
    expect(await change((value) => ({ ...value, area: '', name: 'new' }))).toBe(true)
    expect(shown.value).toEqual(stored)
  },
)

test('a change that the server refuses is undone on the page', async () => {
  const shown = shallowRef<Record<string, string> | undefined>({ name: 'old', area: 'old' })
  let refuse = () => {}
  const slow = new Promise((_, reject) => (refuse = () => reject(refusal)))
  const save = vi.fn().mockReturnValueOnce(slow).mockResolvedValueOnce('saved').mockRejectedValue(refusal)
  const { saving, change } = useSavesInTurn({ shown, read: lost, save })
  const set = (fields: object) => change((value) => ({ ...value, ...fields }))

  const name = set({ name: 'taken' })
  await vi.waitFor(() => expect(save).toHaveBeenCalledOnce())
  const area = set({ area: 'new' })
  expect(shown.value).toEqual({ name: 'taken', area: 'new' })
  const all = saving.value
  refuse()
  expect([await name, await area, await all]).toEqual([false, true, false])
  expect(save).toHaveBeenLastCalledWith({ name: 'old', area: 'new' })
  expect(await set({ area: 'refused' })).toBe(false)
  expect(shown.value).toEqual({ name: 'old', area: 'new' })
})

test('a save keeps what a colleague has changed, and what the user changes while the newest value is loading', async () => {
  const shown = shallowRef<Record<string, string> | undefined>({ name: 'old', area: 'old', logo: 'old' })
  let load = () => {}
  const loaded = new Promise<void>((resolve) => (load = resolve))
  const newest = { name: 'old', area: 'from a colleague', logo: 'old' }
  const readBeforeSave = () => loaded.then(() => newest)
  const save = vi.fn().mockResolvedValueOnce('saved').mockRejectedValue(refusal)
  const { change } = useSavesInTurn({ shown, read: lost, readBeforeSave, save })
  const set = (fields: object) => change((value) => ({ ...value, ...fields }))

  const name = set({ name: 'new' })
  await Promise.resolve()
  const logo = set({ logo: 'new' })
  expect(shown.value).toEqual({ name: 'new', area: 'old', logo: 'new' })
  load()
  expect([await name, await logo]).toEqual([true, true])
  expect(save.mock.calls).toEqual([[{ name: 'new', area: 'from a colleague', logo: 'new' }]])
  expect(await set({ name: 'refused' })).toBe(false)
  expect(shown.value).toEqual(newest)
})
