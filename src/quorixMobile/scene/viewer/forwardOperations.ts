import { watch } from 'vue'

/**
 * Returns functions that a page can call, and forwards their calls to a component whose code is loaded later. Until then,
 * the calls wait. They do nothing if the component is not expected, for example on a phone.
 */
export function forwardOperations<Operations extends object>(
  names: (keyof Operations)[],
  component: () => Operations | null | undefined,
  isExpected: () => boolean,
): Operations {
  const waiting: (() => void)[] = []
  watch(component, () => waiting.splice(0).forEach((call) => call()))

  const forward =
    (name: keyof Operations) =>
    (...args: unknown[]): unknown => {
      const operation = component()?.[name] as ((...given: unknown[]) => unknown) | undefined
      if (operation) return operation(...args)
      if (isExpected()) waiting.push(() => forward(name)(...args))
      return undefined
    }
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as Operations
}
