import { onScopeDispose } from 'vue'

interface Holder {
  holdsInput: () => boolean
  /** Asks the user whether the typed input may be lost. */
  mayLeave: () => Promise<boolean>
}

const holders = new Set<Holder>()

/**
 * Registers a view that may contain typed input, until the view is removed. `holdsTypedInput` and
 * `confirmLeavingPage` check all registered views.
 */
export function registerInputHolder(holdsInput: () => boolean, mayLeave: () => Promise<boolean>): void {
  const holder = { holdsInput, mayLeave }
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
}

const firstHolder = () => [...holders].find(({ holdsInput }) => holdsInput())

/** Returns whether the user would lose typed input if this page closed now. */
export const holdsTypedInput = () => Boolean(firstHolder())

/**
 * Asks the user before typed input is lost, and resolves with true if the page may be left. Call this when
 * the user taps something outside the form that leaves the page, for example a link. Asks only once, even if
 * several views contain input.
 */
export const confirmLeavingPage = async (): Promise<boolean> => (await firstHolder()?.mayLeave()) ?? true
