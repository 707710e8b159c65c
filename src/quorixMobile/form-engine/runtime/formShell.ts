// What the phone's and the desktop's form components have in common, beside `createForm`.
import { camelize, toHandlerKey, useAttrs } from 'vue'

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

/** The events of single fields are named after their models, so a component cannot declare them. */
export function useFormEvents(props: { onRefresh?: () => void }, emitDeclared: EmitDeclared): Emit {
  const attrs = useAttrs()
  return (name, ...values) => {
    // Called and not raised: a submit that is answered after the form has gone must still reach the host.
    if (name === 'refresh') return props.onRefresh?.()
    const isOfOneField = /^on-(?!blur-change$).+-(change|blur)$/.test(name)
    if (!isOfOneField) return (emitDeclared as Emit)(name, ...values)
    const listener = attrs[toHandlerKey(camelize(name))] as ((...values: unknown[]) => void) | undefined
    listener?.(...values)
  }
}
