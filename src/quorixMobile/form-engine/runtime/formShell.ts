// What the form components of the phone and of the desktop share, and what each of them must provide.
import { camelize, toHandlerKey, useAttrs } from 'vue'
import type { LiveForm } from './liveTypes'

/** The functions and values that are different on the phone and on the desktop. */
export interface FormShell extends Pick<LiveForm, 'platform' | 'alertSuccess' | 'alertError' | 'logicOf'> {
  emit: (name: string, ...values: unknown[]) => void
  root: () => Element | null | undefined
  /** The component whose `validate` function scripts can call. Null until it is rendered. */
  formRef: () => object | null
  /** Loads the code of these widget types. Returns undefined if all of it is already loaded. */
  loadWidgets: (types: string[]) => Promise<unknown> | undefined
}

export const formDefaults = {
  value: () => ({}),
  storedTexts: () => ({}),
  addorquery: 'add' as const,
  edit: true,
  userInfo: () => ({}),
  noteTakerIdentityId: '',
  businessinfo: () => ({}),
  menuId: '',
  hideModels: '',
  disabledModels: '',
  baseFun: () => ({}),
  isshowtitle: '',
  remote: () => ({}),
  remoteOption: () => ({}),
  isBatch: true,
  isshowbusinessrelationsearch: true,
  designType: '',
  showAddRelation: true,
}

type Emit = (name: string, ...values: unknown[]) => void
type EmitDeclared = (name: never, ...values: never[]) => void

/**
 * Returns the function with which a form sends events to the page. The names of some events contain the name
 * of a field, for example `on-amount-change`. The component cannot declare these events in advance.
 */
export function useFormEvents(props: { onRefresh?: () => void }, emitDeclared: EmitDeclared): Emit {
  const attrs = useAttrs()
  return (name, ...values) => {
    // The user may close the form before the server has responded. The page must still learn that the form
    // was saved. So the listener for `refresh` is called directly, because Vue drops the events of an
    // unmounted component.
    if (name === 'refresh') return props.onRefresh?.()
    const isOfOneField = /^on-(?!blur-change$).+-(change|blur)$/.test(name)
    if (!isOfOneField) return (emitDeclared as Emit)(name, ...values)
    const listener = attrs[toHandlerKey(camelize(name))] as ((...values: unknown[]) => void) | undefined
    listener?.(...values)
  }
}
