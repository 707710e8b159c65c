import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import HeightAbserver from './HeightAbserver.vue'

test('an area that becomes empty is detected, even in browsers without ResizeObserver', async () => {
  vi.stubGlobal('ResizeObserver', undefined)
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const height = vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get')
  const observer = mount(HeightAbserver)
  for (const pixels of [0, 40, 80, 0]) {
    height.mockReturnValue(pixels)
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(observer.emitted('update:modelValue')).toEqual([[true], [false]])
  observer.unmount()
  expect(vi.getTimerCount()).toBe(0)
})
