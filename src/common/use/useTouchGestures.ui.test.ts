import { afterEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { swipeOf, useTouchGestures } from './useTouchGestures'

afterEach(() => vi.useRealTimers())

test.each([
  [1, 1, undefined],
  [2, 0, 'swiperight'],
  [9, 9, 'swipeup'],
  [9, -9, 'swiperight'],
  [-9, 9, 'swipeleft'],
  [-9, -9, 'swipedown'],
  [-9, 0, 'swipeleft'],
])('the direction of a swipe is recognised: %i px right and %i px up is "%s"', (right, up, swipe) =>
  expect(swipeOf(right, up)).toBe(swipe),
)

test('a long press is recognised only if the finger does not move', async () => {
  vi.useFakeTimers()
  const element = document.createElement('div')
  const heard: string[] = []
  const scope = effectScope()
  scope.run(() =>
    useTouchGestures(shallowRef(element), {
      press: () => heard.push('press'),
      swipeup: () => heard.push('up'),
    }),
  )
  await nextTick()
  function touch(type: string, pageY = 100) {
    const fingers = [{ pageX: 0, pageY }]
    element.dispatchEvent(Object.assign(new Event(type), { touches: fingers, changedTouches: fingers }))
  }

  touch('touchstart')
  vi.advanceTimersByTime(500)
  touch('touchend')
  touch('touchstart')
  touch('touchmove', 60)
  vi.advanceTimersByTime(500)
  touch('touchend', 60)
  touch('touchstart')
  scope.stop()
  vi.advanceTimersByTime(500)
  touch('touchend', 60)
  expect(heard).toEqual(['press', 'up'])
})
