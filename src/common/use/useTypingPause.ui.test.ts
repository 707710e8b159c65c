import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useTypingPause } from './useTypingPause'

function typing(needsWholeWord: boolean) {
  vi.useFakeTimers()
  const act = vi.fn()
  const scope = effectScope()
  const { start } = scope.run(() => useTypingPause(act, { needsWholeWord }))!
  return {
    scope,
    start,
    keyboard: (type: string) => document.dispatchEvent(new Event(type)),
    actsWithin: (ms: number) => {
      act.mockClear()
      vi.advanceTimersByTime(ms)
      return act.mock.calls.length
    },
  }
}

test.each([
  ['a search also starts if the keyboard never completes the word', false, 1],
  ['a save waits until the word is complete', true, 0],
])('a search or a save starts only after a pause in typing: %s', (_, needsWholeWord, actsOnHalfWord) => {
  const { scope, start, keyboard, actsWithin } = typing(needsWholeWord)
  start()
  expect(actsWithin(300)).toBe(1)

  keyboard('compositionstart')
  start()
  expect(actsWithin(900)).toBe(0)
  start()
  expect(actsWithin(5000)).toBe(actsOnHalfWord)

  start()
  keyboard('compositionend')
  expect(actsWithin(300)).toBe(1)

  start()
  scope.stop()
  expect(actsWithin(5000)).toBe(0)
})
