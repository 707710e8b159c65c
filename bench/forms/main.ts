import { nextTick } from 'vue'
import '@/common/theme/base.css'
import { forms, type FormName } from './fields'

const contenders = { engine: () => import('./engine'), byHand: () => import('./byHand') }
export type ContenderName = keyof typeof contenders
export type FormTimes = Awaited<ReturnType<typeof timeForm>>

const KEYSTROKES = 30

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

const nextTask = () =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = resolve
    port2.postMessage(null)
  })

/** Acts at the start of a frame and stops after it: script, layout and painting count, waiting does not. */
async function timed<Result>(act: () => Result | Promise<Result>) {
  await new Promise(requestAnimationFrame)
  const start = performance.now()
  const result = await act()
  await nextTick()
  await nextTask()
  return { result, time: performance.now() - start }
}

function ensure(isSound: boolean, fault: string) {
  if (!isSound) throw new Error(fault)
}

/** The mean of many keystrokes into the first field, since the clock is coarse. */
async function timeTyping(input: HTMLInputElement) {
  input.focus()
  let total = 0
  for (let count = 0; count < KEYSTROKES; count++) {
    const { time } = await timed(() => document.execCommand('insertText', false, 'a'))
    total += time
  }
  return total / KEYSTROKES
}

async function timeForm(contender: ContenderName, name: FormName) {
  const fields = forms[name]
  const mount = await (await contenders[contender]()).default(name)
  const host = document.querySelector('#app') as HTMLElement
  // The first Chinese text of a page waits for its font, whoever draws it.
  host.textContent = '字段请输入必须填写'
  await pause(100)

  const { result: form, time: mountTime } = await timed(() => mount(host))
  ensure(host.textContent.includes(`字段 ${fields.length - 1}`), 'The last field is missing.')
  await pause(100)

  const keystroke = await timeTyping(host.querySelector('input') as HTMLInputElement)
  ensure(form.read('f0') === 'a'.repeat(KEYSTROKES), 'The typed text did not reach the values.')

  const { result: failures, time: validate } = await timed(() => form.validate())
  ensure(
    failures === fields.filter(({ isRequired }) => isRequired).length - 1,
    'Not all empty fields failed.',
  )
  return { mount: mountTime, keystroke, validate }
}

declare global {
  interface Window {
    timeForm: typeof timeForm
  }
}

document.documentElement.classList.add('document-scroll')
window.timeForm = timeForm
