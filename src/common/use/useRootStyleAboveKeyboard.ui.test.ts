import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { useRootStyleAboveKeyboard } from './useRootStyleAboveKeyboard'

test('an opening keyboard on Android does not hide the focused field', () => {
  vi.useFakeTimers()
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android 9')
  mount({ setup: () => void useRootStyleAboveKeyboard(), render: () => null })
  const field = document.body.appendChild(document.createElement('textarea'))
  const reveal = vi.fn()
  Object.assign(field, { value: 'first line\nlast line', scrollIntoViewIfNeeded: reveal })
  field.focus()

  function resizeTo(height: number) {
    field.scrollTop = 0
    vi.stubGlobal('innerHeight', height)
    window.dispatchEvent(new Event('resize'))
    vi.advanceTimersByTime(100)
    return [reveal.mock.calls.length, field.scrollTop]
  }
  expect(resizeTo(300)).toEqual([1, 1000])
  expect(resizeTo(800)).toEqual([1, 0])
  field.setSelectionRange(3, 3)
  expect(resizeTo(300)).toEqual([2, 0])
})
