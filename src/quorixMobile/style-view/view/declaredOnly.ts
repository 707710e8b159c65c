import { toHandlerKey, type Component } from 'vue'

const namesIn = (declared: unknown) =>
  (Array.isArray(declared) ? declared : Object.keys(declared ?? {})) as string[]

const namesByComponent = new WeakMap<Component, string[]>()

function declaredNames(component: Component): string[] {
  const { props, emits } = component as { props?: unknown; emits?: unknown }
  const names = namesByComponent.get(component) ?? [...namesIn(props), ...namesIn(emits).map(toHandlerKey)]
  namesByComponent.set(component, names)
  return names
}

/**
 * Returns only those props and listeners that a component declares. Vue would write all others as attributes
 * into the component's HTML element.
 */
export function declaredOnly(
  component: Component,
  offered: Record<string, unknown>,
): Record<string, unknown> {
  const taken: Record<string, unknown> = {}
  for (const name of declaredNames(component)) if (name in offered) taken[name] = offered[name]
  return taken
}
