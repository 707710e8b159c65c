import '@/common/theme/base.css'
import type { timeOptions, timeOrder } from './choices'
import { forms, type FormName } from './fields'
import type { Platform } from './table'
import { ensure, KEYSTROKES, pause, settled, timed, timeTyping } from './timing'

const contenders = {
  engine: () => import('./engine'),
  byHand: () => import('./byHand'),
  desktopEngine: () => import('./desktopEngine'),
  desktopByHand: () => import('./desktopByHand'),
}
export type ContenderName = keyof typeof contenders
export type FormTimes = Awaited<ReturnType<typeof timeForm>>

async function timeForm(contender: ContenderName, name: FormName) {
  const fields = forms[name]
  const mount = await (await contenders[contender]()).default(name)
  const host = document.querySelector('#app') as HTMLElement
  // When a page shows Chinese text for the first time, it has to wait for the font. This text makes it wait
  // now, not during the measurement.
  host.textContent = '字段请输入必须填写'
  await pause(100)

  const { result: form, time: mountTime } = await timed(() => mount(host))
  ensure(host.textContent.includes(`字段 ${fields.length - 1}`), 'The last field is missing.')
  await pause(100)

  const keystroke = await timeTyping(host.querySelector('input') as HTMLInputElement)
  ensure(form.read('f0') === 'a'.repeat(KEYSTROKES), 'The typed text did not reach the values.')

  await pause(100)

  const { result: failures, time: validate } = await settled(() => form.validate())
  ensure(
    failures === fields.filter(({ isRequired }) => isRequired).length - 1,
    'Not all empty fields failed.',
  )
  return { mount: mountTime, keystroke, validate }
}

const timeTable = async (rowCount: number, platform: Platform) =>
  (await import('./table')).timeTable(rowCount, platform)

declare global {
  interface Window {
    timeForm: typeof timeForm
    timeTable: typeof timeTable
    timeOrder: typeof timeOrder
    timeOptions: typeof timeOptions
  }
}

document.documentElement.classList.add('document-scroll')
window.timeForm = timeForm
window.timeTable = timeTable
window.timeOrder = async (...given) => (await import('./choices')).timeOrder(...given)
window.timeOptions = async (...given) => (await import('./choices')).timeOptions(...given)
