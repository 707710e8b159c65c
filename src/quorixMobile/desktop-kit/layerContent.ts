import { markRaw, type Component } from 'vue'
import { isRecord } from '@/common/json'
import type { LayerContent, SettledOptions } from './layerOptions'

const isView = (value: object) => 'setup' in value || 'render' in value || 'template' in value

/**
 * Returns a deep copy of plain objects and arrays. Functions, components, DOM elements and instances of
 * classes inside them are not copied.
 */
export function copyData<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copyData) as T
  if (!isRecord(value) || isView(value) || Reflect.get(value, '__v_skip')) return value
  if (Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, copyData(entry)])) as T
}

/**
 * Returns the component of a window. If the option `async` is set, the component must first be loaded, and a
 * promise is returned. The promise may reject, because the code of the component may fail to load.
 */
export function loadView(
  { async: isLoaded, asyncType }: SettledOptions,
  { content }: LayerContent,
): Component | Promise<Component> {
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

/**
 * Returns the props for the component in a window: a copy of `data`, and the event listeners. The props
 * `layerid`, `lydata` and `lyoption` are only added if the component declares them.
 */
export function propsWithCopiedData(options: SettledOptions, view: Component): Record<string, unknown> {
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
