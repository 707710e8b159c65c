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
  expect(await change('new')).toBe(isSaved)
  expect(shown.value).toBe(expected)
})

test('a refused change falls back to the one that was saved before it', async () => {
  const shown = shallowRef<string | undefined>('old')
  const save = vi.fn().mockResolvedValueOnce(saved).mockResolvedValueOnce({ status: 400, data: null })
  const { change } = useSavesInTurn({ shown, read: lost, save })
  void change('first')
  expect(await change('second')).toBe(false)
  expect(shown.value).toBe('first')
})
