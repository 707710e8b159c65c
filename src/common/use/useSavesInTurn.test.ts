import { expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { TransportFailure } from '../http/failure'
import { useSavesInTurn } from './useSavesInTurn'

const saved = { status: 200, data: null }
const lost = () => Promise.reject(new TransportFailure('timeout', ''))

test.each([
  ['the change itself, when only the answer was lost', 'new', 'new', true],
  ['what another phone has stored meanwhile', 'other', 'other', false],
  ['the last saved value, when nothing can be read', undefined, 'old', false],
])('after a failed save the page shows %s', async (_, stored, expected, isSaved) => {
  const shown = shallowRef<string | undefined>('old')
  const read = () => (stored ? Promise.resolve(stored) : lost())
  const { change } = useSavesInTurn({ shown, read, save: lost })
  expect(await change(() => 'new')).toBe(isSaved)
  expect(shown.value).toBe(expected)
})

test('a refused change falls back, and takes no other with it', async () => {
  const shown = shallowRef<Record<string, string> | undefined>({ name: 'old', area: 'old' })
  const refused = { status: 400, data: null }
  let refuse = () => {}
  const refusal = new Promise((resolve) => (refuse = () => resolve(refused)))
  const save = vi.fn().mockReturnValueOnce(refusal).mockResolvedValueOnce(saved).mockResolvedValue(refused)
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
