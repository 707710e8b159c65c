// Opens a form and fills it in as a user would. By default, this is the form for phones. To test the form for
// desktop computers, call `setDefaultFormShell('desktop')`.
// To fill in a form that is part of a page, use the functions of `formOnScreen`, such as `fill`.
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeAll, expect, vi } from 'vitest'
import { h, shallowReactive, shallowRef, type Component } from 'vue'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import { readFormErrors } from '@/quorixMobile/form-engine/core/errors'
import type {
  FormConfig,
  FormDefinition,
  FormWidget,
  WidgetOptions,
} from '@/quorixMobile/form-engine/core/types'
import FmMobileForm from '@/quorixMobile/form-engine/mobile/FmMobileForm.vue'
import type { FormProps } from '@/quorixMobile/form-engine/runtime/formTypes'
import type { LiveForm } from '@/quorixMobile/form-engine/runtime/liveTypes'
import { prepareMainModule } from './mainModule'
import { eventually, isShown, currentToastText } from './screen'

/** Creates a field definition. Its key, its model and its label are all `name`. */
export const widget = (
  type: string,
  name: string,
  options: WidgetOptions = {},
  more: Partial<FormWidget> = {},
): FormWidget => ({ type, name, key: name, model: name, options, ...more })

/** Makes a field required. Pass it to `widget` as the argument `more`. */
export const REQUIRED = { rules: [{ required: true, message: '必须填写' }] }

/**
 * Returns the form item with this label. If there are several, returns the last one, because it belongs to
 * the form on top.
 */
function itemOf(label: string): HTMLElement {
  const title = [...document.querySelectorAll('.wq-field__label, .el-form-item__label')].findLast(
    (element) => element.textContent.trim() === label,
  )
  const item = title?.closest<HTMLElement>('.fm-form-item')
  if (!item) throw new Error(`No field is labelled "${label}".`)
  return item
}

function inputOf(label: string) {
  const input = itemOf(label).querySelector<HTMLInputElement>('input, textarea')
  if (!input) throw new Error(`The field "${label}" cannot be typed into.`)
  return input
}

/** Types a text, but does not leave the field. */
async function type(label: string, text: string) {
  const input = await eventually(() => inputOf(label))
  input.focus()
  input.value = text
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await flushPromises()
}

export const formOnScreen = {
  itemOf,
  inputOf,
  type,
  /** Types a text and leaves the field. */
  async fill(this: void, label: string, text: string) {
    await type(label, text)
    const input = inputOf(label)
    input.dispatchEvent(new Event('change', { bubbles: true }))
    input.blur()
    await flushPromises()
  },
  /** Returns the error message below a field, or an empty text if there is none. */
  errorOf: (label: string) => itemOf(label).querySelector('[role=alert]')?.textContent ?? '',
}

type FormShell = 'mobile' | 'desktop'
let usualShell: FormShell = 'mobile'

async function loadDesktopForm() {
  // Loads the whole library first. Otherwise several parts of Element Plus could be imported at the same
  // time, and the test runner would fail.
  await import('element-plus')
  return (await import('@/quorixMobile/form-engine/desktop/FmGenerateForm.vue')).default
}

/**
 * Loads Element Plus before the first test starts. Otherwise the first test would have to load this library,
 * and could time out on a busy machine.
 */
export function preloadDesktopForm(): void {
  vi.setConfig({ testTimeout: 120_000 })
  beforeAll(loadDesktopForm, 240_000)
  // Closes all messages, so that the next test does not find them.
  afterEach(async () => (await import('element-plus')).ElMessage.closeAll())
}

/** Sets whether `openForm` opens the phone's or the desktop's form by default. */
export function setDefaultFormShell(shell: FormShell): void {
  usualShell = shell
  if (shell === 'desktop') preloadDesktopForm()
}

/**
 * Returns true if the test uses the phone's form, and false if it uses the desktop's form. Some tests run for
 * both forms. They use this function to skip what only one of the forms can do.
 */
export const isOnPhone = () => usualShell === 'mobile'

/** Returns the text of the last message that the form has shown to the user. */
export const lastMessageText = async (): Promise<string | undefined> =>
  isOnPhone()
    ? currentToastText()
    : [...document.querySelectorAll('.el-message')].filter(isShown).at(-1)?.textContent

interface FormSetting extends FormProps {
  shell?: FormShell
  config?: FormConfig
  /**
   * If false, the scripts in the definition do not run. Use this to test a form whose definition comes from a
   * record. Users can change records, so such a definition is not trusted.
   */
  isTrusted?: boolean
  /** The result of `prepareMainModule`. Pass it if the test has to prepare the backend or the shell first. */
  page?: ReturnType<typeof prepareMainModule>
  [listener: `on${string}`]: unknown
}

const HOST_EVENTS = [
  'onOnChange',
  'onOnBlur',
  'onOnBlurChange',
  'onClose',
  'onRefresh',
  'onUpdate:addorquery',
]

/**
 * Opens a form and returns it after it is displayed. `api` is the form's public interface, which pages use.
 * If the test changes `props`, the form is updated.
 */
export async function openForm(source: FormWidget[] | FormDefinition, setting: FormSetting = {}) {
  const { shell = usualShell, config, isTrusted = true, page = prepareMainModule(), ...given } = setting
  const data = Array.isArray(source) ? { list: source, config } : source
  if (isTrusted) trustDefinition(data)

  /**
   * The events that the form has emitted. Each is a list with the name of the listener and the first two
   * arguments.
   */
  const events: unknown[][] = []
  const listeners = HOST_EVENTS.map((name) => [
    name,
    (...values: unknown[]) => void events.push([name, ...values.slice(0, 2)]),
  ])
  const props = shallowReactive({ ...Object.fromEntries(listeners), data, ...given } as FormProps)
  const reference = shallowRef<LiveForm>()
  const shellView = shell === 'desktop' ? await loadDesktopForm() : FmMobileForm
  const { wrapper } = await page.show(() => h(shellView as Component, { ...props, ref: reference }))
  await eventually(() => expect(reference.value?.formShow).toBe(true))
  await flushPromises()
  const api = reference.value as LiveForm

  return {
    ...page,
    ...formOnScreen,
    api,
    props,
    events,
    close: () => wrapper.unmount(),
    /** Validates the whole form and returns its errors. The list is empty if all values are valid. */
    errors: () => api.getData().then(() => [], readFormErrors),
  }
}
