// Opens a phone form and works it as a user would. `fill`, `errorOf` and the like also serve a form inside a page.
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
import type { LiveForm } from '@/quorixMobile/form-engine/runtime/liveTypes'
import type { FormProps } from '@/quorixMobile/form-engine/runtime/types'
import { startMainModule } from './mainModule'
import { eventually, isShown, toastText, waitUpTo } from './screen'

/** A widget whose key, model and label are all `name`. */
export const widget = (
  type: string,
  name: string,
  options: WidgetOptions = {},
  more: Partial<FormWidget> = {},
): FormWidget => ({ type, name, key: name, model: name, options, ...more })

/** For the `more` of `widget`. */
export const REQUIRED = { rules: [{ required: true, message: '必须填写' }] }

/** Of several items with this label, the last: it lies on top. */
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

/** Types without leaving the field. */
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
  /** Types and leaves the field. */
  async fill(this: void, label: string, text: string) {
    await type(label, text)
    const input = inputOf(label)
    input.dispatchEvent(new Event('change', { bubbles: true }))
    input.blur()
    await flushPromises()
  },
  /** The message under a field; empty without one. */
  errorOf: (label: string) => itemOf(label).querySelector('[role=alert]')?.textContent ?? '',
}

type FormShell = 'mobile' | 'desktop'
let usualShell: FormShell = 'mobile'

async function loadDesktopForm() {
  // The test runner fails when parts of the kit are first imported side by side.
  await import('element-plus')
  return (await import('@/quorixMobile/form-engine/desktop/FmGenerateForm.vue')).default
}

/** Loads the kit before the first test, whose time it would use up on a busy machine. */
export function loadDesktopAhead() {
  vi.setConfig({ testTimeout: 120_000 })
  waitUpTo(60_000)
  beforeAll(loadDesktopForm, 240_000)
  // The messages of one test would answer for those of the next.
  afterEach(async () => (await import('element-plus')).ElMessage.closeAll())
}

/** Which form `openForm` opens unless it is told. */
export function useFormShell(shell: FormShell) {
  usualShell = shell
  if (shell === 'desktop') loadDesktopAhead()
}

/** For cases that hold for one platform only. Shared tests run once for each. */
export const isOnPhone = () => usualShell === 'mobile'

/** What the form has last told the user. */
export const toldText = async () =>
  isOnPhone()
    ? toastText()
    : [...document.querySelectorAll('.el-message')].filter(isShown).at(-1)?.textContent

interface FormSetting extends FormProps {
  shell?: FormShell
  config?: FormConfig
  /** False opens the definition like one that came inside a record. */
  isTrusted?: boolean
  /** From `startMainModule`, for a test that prepares the backend or the shell first. */
  page?: ReturnType<typeof startMainModule>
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

/** Gives the form once it is drawn. `api` is what a host holds; changes to `props` reach the form. */
export async function openForm(source: FormWidget[] | FormDefinition, setting: FormSetting = {}) {
  const { shell = usualShell, config, isTrusted = true, page = startMainModule(), ...given } = setting
  const data = Array.isArray(source) ? { list: source, config } : source
  if (isTrusted) trustDefinition(data)

  /** What the host heard, as [listener, first two values]. */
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
    /** Validates everything; gives the failures. */
    errors: () => api.getData().then(() => [], readFormErrors),
  }
}
