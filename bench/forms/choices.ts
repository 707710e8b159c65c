import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import type { FormWidget } from '@/quorixMobile/form-engine/core/types'
import { shells, widget, type Platform } from './table'
import { ensure, pause, timed } from './timing'

const optionsNamed = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ value: `选项 ${index}`, label: `选项 ${index}` }))

async function show(platform: Platform, list: FormWidget[], value: object) {
  const [{ default: shell }, widgets] = await shells[platform]()
  await widgets.loadWidgets(['select', 'checkbox', 'innerbusiness'])
  const host = document.querySelector('#app') as HTMLElement
  // When a page shows Chinese text for the first time, it has to wait for the font. This text makes it wait
  // now, not during the measurement.
  host.textContent = '字段请选择选项'
  await pause(100)
  const props = { data: { list }, value }
  const app = createApp(shell as Component, props).use(createPinia())
  const { time } = await timed(() => app.mount(host))
  await pause(300)
  return { host, time }
}

/**
 * Measures how long it takes to open a form with 30 rows. Each row has three drop-downs with `optionCount`
 * options.
 */
export async function timeOrder(optionCount: number) {
  const options = optionsNamed(optionCount)
  const columns = ['a', 'b', 'c'].map((model) => widget('select', model, { options }))
  const lines = Array.from({ length: 30 }, (_, index) => ({
    businessId: `line-${index}`,
    delFlag: '0',
    a: '选项 1',
  }))
  const { host, time } = await show('desktop', [widget('innerbusiness', 'lines', { options: columns })], {
    lines,
  })
  ensure(host.querySelectorAll('.el-select').length >= 36, 'The cells lack their drop-downs.')
  return time
}

/**
 * Measures the time from the tap that opens a list of options to the end of the frame that shows the list.
 */
export async function timeOptions(optionCount: number, platform: Platform, type: 'select' | 'checkbox') {
  const field = widget(type, 'choice', {
    options: optionsNamed(optionCount),
    multiple: platform === 'desktop',
  })
  const { host } = await show(platform, [field], {})
  const opener = host.querySelector<HTMLElement>('.el-select__wrapper, .wq-field button')
  const { time } = await timed(() => opener?.click())
  await pause(600)
  ensure(document.body.innerText.includes('选项 3'), 'The options do not show.')
  return time
}
