import { createPinia } from 'pinia'
import { createApp } from 'vue'
import type { FormWidget, WidgetOptions } from '@/quorixMobile/form-engine/core/types'
import FmMobileForm from '@/quorixMobile/form-engine/mobile/FmMobileForm.vue'
import { mobileWidgets } from '@/quorixMobile/form-engine/mobile/registry'
import type { Form } from '@/quorixMobile/form-engine/runtime/types'
import { ensure, pause, timed, timeTyping } from './timing'

const widget = (type: string, model: string, options: WidgetOptions = {}): FormWidget => ({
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

export async function timeTable(rowCount: number) {
  await mobileWidgets.loadWidgets(['input', 'innerbusiness'])
  const host = document.querySelector('#app') as HTMLElement
  // The first Chinese text of a page waits for its font, whoever draws it.
  host.textContent = '字段请输入'
  await pause(100)

  const value = { lines: Array.from({ length: rowCount }, (_, index) => storedRow(index)) }
  const props = { data: { list }, value }
  const app = createApp(FmMobileForm, props).use(createPinia())
  const { result: form, time: open } = await timed(() => app.mount(host) as unknown as Form)
  ensure(form.models.total === rowCount, 'The rows were not added up.')
  await pause(300)

  const keystroke = await timeTyping(host.querySelector('input') as HTMLInputElement)
  ensure(form.models.total === rowCount - 1, 'The typed text did not reach the sum.')
  return { open, keystroke }
}
