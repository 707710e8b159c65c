import { onScopeDispose } from 'vue'

const holders = new Set<() => boolean>()

/** Counts among what `holdsTypedInput` asks, until the calling view has gone. */
export function noteHolder(holdsInput: () => boolean): void {
  holders.add(holdsInput)
  onScopeDispose(() => holders.delete(holdsInput))
}

/** Whether anything typed on this page would be lost if it closed now. */
export const holdsTypedInput = () => [...holders].some((holdsInput) => holdsInput())
