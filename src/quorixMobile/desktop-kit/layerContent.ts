import { markRaw, type Component } from 'vue'
import { isRecord } from '@/common/json'
import type { LayerContent, SettledOptions } from './layerOptions'

const isView = (value: object) => 'setup' in value || 'render' in value || 'template' in value

/** A deep copy that keeps functions, components, elements and live objects as they are. */
export function copyData<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copyData) as T
  if (!isRecord(value) || isView(value) || Reflect.get(value, '__v_skip')) return value
  if (Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, copyData(entry)])) as T
}

/** The view of a window. A loader's comes later, and fails when its code does not load. */
export function loadView({ async: isLoaded, asyncType }: SettledOptions, { content }: LayerContent) {
  if (!isLoaded) return markRaw(content as Component)
  if (asyncType === '2')
    return new Promise<Component>((take) => (content as (take: (view: Component) => void) => void)(take))
  return (content as () => Promise<{ default: Component }>)().then((module) => module.default)
}

const listenerName = (event: string) => `on${event.charAt(0).toUpperCase()}${event.slice(1)}`

const declares = (view: Component, name: string) => {
  const { props } = view as { props?: string[] | Record<string, unknown> }
  return Array.isArray(props) ? props.includes(name) : !!props && name in props
}

/** What the view of a window gets. Of the service's own properties only those that it declares. */
export function contentProps(options: SettledOptions, view: Component): Record<string, unknown> {
  const { data = {}, listeners = {} } = options.content as LayerContent
  const own = { layerid: options.id, lydata: data, lyoption: options }
  return {
    ...copyData(data),
    ...Object.fromEntries(Object.entries(own).filter(([name]) => declares(view, name))),
    ...Object.fromEntries(
      Object.entries(listeners).map(([event, handler]) => [listenerName(event), handler]),
    ),
  }
}
