import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import WqProgress from './WqProgress.vue'

test('the bar keeps within its track and shows its text once, or an icon in its place', async () => {
  const bar = mount(WqProgress, { props: { percentage: 130 } })
  expect(bar.get<HTMLElement>('.fill').element.style.width).toBe('100%')
  expect(bar.text()).toBe('130%')

  await bar.setProps({ percentage: 30, textInside: true, format: (value: number) => `已完成${value}` })
  expect([bar.text(), bar.get('.fill').text()]).toEqual(['已完成30', '已完成30'])

  await bar.setProps({ textInside: false, status: 'success' })
  expect([bar.text(), bar.find('.van-icon').exists()]).toEqual(['', true])
})

test('an empty ring draws no dot where its round line would begin', () => {
  const ring = mount(WqProgress, { props: { type: 'circle', width: 100 } })
  expect(ring.findAll('path').map((path) => path.attributes('stroke-width'))).toEqual(['6', '0'])
})
