import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import WqProgress from './WqProgress.vue'

test('the progress bar never gets longer than its track', async () => {
  const bar = mount(WqProgress, { props: { percentage: 130 } })
  expect(bar.get<HTMLElement>('.fill').element.style.width).toBe('100%')
  expect(bar.text()).toBe('130%')

  await bar.setProps({ percentage: 30, textInside: true, format: (value: number) => `已完成${value}` })
  expect([bar.text(), bar.get('.fill').text()]).toEqual(['已完成30', '已完成30'])

  await bar.setProps({ textInside: false, status: 'success' })
  expect([bar.text(), bar.find('.van-icon').exists()]).toEqual(['', true])
})

test('a progress ring at 0% shows no dot at its start', () => {
  const ring = mount(WqProgress, { props: { type: 'circle', width: 100 } })
  expect(ring.findAll('path').map((path) => path.attributes('stroke-width'))).toEqual(['6', '0'])
})
