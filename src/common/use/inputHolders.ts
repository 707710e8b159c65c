import { onScopeDispose } from 'vue'

interface Holder {
  holdsInput: () => boolean
  /** Asks the user whether the typed input may be lost. */
  mayLeave: () => Promise<boolean>
}

const holders = new Set<Holder>()

/**
 * Registers a view that may contain typed input, until the view is removed. `holdsTypedInput` and
 * `mayLosePage` check all registered views.
 */
export function noteHolder(holdsInput: () => boolean, mayLeave: () => Promise<boolean>): void {
  const holder = { holdsInput, mayLeave }
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
}

const firstHolder = () => [...holders].find(({ holdsInput }) => holdsInput())

/** Returns whether the user would lose typed input if this page closed now. */
export const holdsTypedInput = () => Boolean(firstHolder())

/**
 * Asks the user before the page is left by something outside the form, such as a link, if typed input would
 * be lost. Resolves with true if the page may be left. Asks only once, even if several views contain input.
 */
export const mayLosePage = async () => (await firstHolder()?.mayLeave()) ?? true
