import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import WqReadMore from './WqReadMore.vue'

async function showLongContent(toggle: boolean) {
  vi.stubGlobal('ResizeObserver', undefined)
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(250)
  const props = { showHeight: 100, closeText: '更多', openText: '更少', name: 'units', toggle }
  const block = mount(WqReadMore, { props })
  await vi.advanceTimersByTimeAsync(500)
  return { block, height: () => block.get<HTMLElement>('.clip').element.style.height }
}

test('long content can be expanded and collapsed, and an event is emitted each time', async () => {
  const { block, height } = await showLongContent(true)
  const button = block.get('button')
  expect([button.text(), height()]).toEqual(['更多', '100px'])
  await button.trigger('click')
  expect([button.text(), height()]).toEqual(['更少', '250px'])
  await button.trigger('click')
  expect([button.text(), height()]).toEqual(['更多', '100px'])
  expect(block.emitted()).toMatchObject({ open: [['units']], close: [['units']] })
})

test('if `toggle` is false, expanded content stays expanded', async () => {
  const { block, height } = await showLongContent(false)
  await block.get('button').trigger('click')
  expect(height()).toBe('250px')
  expect(block.find('button').exists()).toBe(false)
})
