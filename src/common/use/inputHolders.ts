import { onScopeDispose } from 'vue'

interface Holder {
  holdsInput: () => boolean
  /** Asks whether it may be lost. */
  mayLeave: () => Promise<boolean>
}

const holders = new Set<Holder>()

/** Counts among what `holdsTypedInput` and `mayLosePage` ask, until the calling view has gone. */
export function noteHolder(holdsInput: () => boolean, mayLeave: () => Promise<boolean>): void {
  const holder = { holdsInput, mayLeave }
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
}

const firstHolder = () => [...holders].find(({ holdsInput }) => holdsInput())

/** Whether anything typed on this page would be lost if it closed now. */
export const holdsTypedInput = () => Boolean(firstHolder())

/** For a way out that lies beside what was typed, such as a link: one question is enough for all of the page. */
export const mayLosePage = async () => (await firstHolder()?.mayLeave()) ?? true
