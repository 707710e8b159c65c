import { toHandlerKey, type Component } from 'vue'

const namesIn = (declared: unknown) =>
  (Array.isArray(declared) ? declared : Object.keys(declared ?? {})) as string[]

/**
 * Returns only those props and listeners that a component declares. Vue would write all others as attributes
 * into the component's HTML element.
 */
export function declaredOnly(
  component: Component,
  offered: Record<string, unknown>,
): Record<string, unknown> {
  const { props, emits } = component as { props?: unknown; emits?: unknown }
  const names = [...namesIn(props), ...namesIn(emits).map(toHandlerKey)]
  return Object.fromEntries(names.filter((name) => name in offered).map((name) => [name, offered[name]]))
}
