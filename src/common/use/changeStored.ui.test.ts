import { installShell } from '@testing/shell'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { changeStored, readStored, replaceStored } from './changeStored'

let shell: ReturnType<typeof installShell>
const append = (entry: string, key = 'cards') => changeStored<string>(key, (list) => [...list, entry])
const failureOf = (step: Promise<unknown>) => step.catch((error: unknown) => error)
const written = () => shell.sent('setStorage').map((payload) => (payload as { value: unknown }).value)

/** Responds to the newest call, and waits until everything that follows from the response has happened. */
async function answer(text?: string) {
  await vi.advanceTimersByTimeAsync(0)
  shell.calls.at(-1)?.answer(text)
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(() => {
  vi.useFakeTimers()
  shell = installShell()
})
afterEach(() => vi.runAllTimersAsync())

test('changes to the same stored list run one after another', async () => {
  const first = append('甲')
  void append('乙')
  const list = readStored('cards')
  await answer('')
  expect([await first, shell.sent('getStorage').length]).toEqual([['甲'], 1])

  for (const text of ['', '["甲"]', '', '["甲","乙"]']) await answer(text)
  expect([written(), await list]).toEqual([
    [['甲'], ['甲', '乙']],
    ['甲', '乙'],
  ])

  void failureOf(append('丙'))
  const pins = append('丁', 'pins')
  await answer('')
  expect(await pins).toEqual(['丁'])
})

test.each([undefined, '', 'null', '[null]'])(
  'a missing list in the storage is read as an empty list: %j',
  async (text) => {
    const list = readStored('cards')
    await answer(text)
    expect(await list).toEqual([])
  },
)

test.each(['[{"id":"1"', '{"id":"1"}'])(
  'a change does not overwrite a stored list that cannot be read: %s',
  async (text) => {
    const failure = failureOf(append('甲'))
    await answer(text)
    expect([await failure, written()]).toMatchObject([{ fault: 'unreadable' }, []])

    const restored = replaceStored('cards', ['乙'])
    await answer('')
    await restored
    expect(written()).toEqual([['乙']])
  },
)

test('a stored list stays unchanged if the function that changes it throws an error', async () => {
  const failure = failureOf(
    changeStored('cards', () => {
      throw new Error('同名')
    }),
  )
  await answer('[]')
  expect([await failure, written()]).toMatchObject([{ message: '同名' }, []])
})

test('a change that has timed out is not written when the storage responds later', async () => {
  const failure = failureOf(append('甲'))
  void append('乙')
  await vi.advanceTimersByTimeAsync(5001)
  expect(await failure).toMatchObject({ fault: 'silent' })

  await answer('[]')
  shell.calls[0]?.answer('[]')
  await vi.advanceTimersByTimeAsync(0)
  expect(written()).toEqual([['乙']])
})
