import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import type { FormWidget, WidgetOptions } from '@/quorixMobile/form-engine/core/types'
import type { Form } from '@/quorixMobile/form-engine/runtime/formTypes'
import { ensure, pause, timed, timeTyping } from './timing'

export const widget = (type: string, model: string, options: WidgetOptions = {}): FormWidget => ({
  type,
  key: model,
  model,
  name: `字段 ${model}`,
  options,
})

const columns = Array.from({ length: 10 }, (_, index) => widget('input', `c${index}`))
const summaryDataList = [{ tableColumnModel: 'c0', formColumnModel: 'total' }]
const list = [
  widget('input', 'total', { isShowText: true }),
  widget('innerbusiness', 'lines', { options: columns, summaryDataList, showAdd: true, showDel: true }),
]

const storedRow = (index: number) => ({
  ...Object.fromEntries(columns.map(({ model }) => [model, '1'])),
  businessId: `line-${index}`,
  delFlag: '0',
})

export const shells = {
  mobile: () =>
    Promise.all([
      import('@/quorixMobile/form-engine/mobile/FmMobileForm.vue'),
      import('@/quorixMobile/form-engine/mobile/registry').then((code) => code.mobileWidgets),
    ]),
  desktop: () =>
    Promise.all([
      import('@/quorixMobile/form-engine/desktop/FmGenerateForm.vue'),
      import('@/quorixMobile/form-engine/desktop/registry').then((code) => code.desktopWidgets),
    ]),
}
export type Platform = keyof typeof shells

export async function timeTable(rowCount: number, platform: Platform) {
  const [{ default: shell }, widgets] = await shells[platform]()
  await widgets.loadWidgets(['input', 'innerbusiness'])
  const host = document.querySelector('#app') as HTMLElement
  // When a page shows Chinese text for the first time, it has to wait for the font. This text makes it wait
  // now, not during the measurement.
  host.textContent = '字段请输入'
  await pause(100)

  const value = { lines: Array.from({ length: rowCount }, (_, index) => storedRow(index)) }
  const props = { data: { list }, value }
  const app = createApp(shell as Component, props).use(createPinia())
  const { result: form, time: open } = await timed(() => app.mount(host) as unknown as Form)
  ensure(form.models.total === rowCount, 'The rows were not added up.')
  await pause(300)

  // Finds an input inside the table. The first input of the whole form would be wrong: on the desktop, it is
  // the field with the sum.
  const input = host.querySelector('.wq-table input, .fm-rows input') as HTMLInputElement
  const keystroke = await timeTyping(input)
  ensure(form.models.total === rowCount - 1, 'The typed text did not reach the sum.')
  return { open, keystroke }
}
