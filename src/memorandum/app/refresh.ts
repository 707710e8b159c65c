// What "刷新" on the no-network screen does. A page that calls nothing of this file is created anew.
import { onScopeDispose, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { alreadyShown } from '@/common/http/failure'

const holders = new Set<{ repeat: () => unknown; keepsPage: MaybeRefOrGetter<boolean> }>()

/**
 * While the calling view lives and `keepsPage` is true, "刷新" leaves the page as it is and calls `repeat`, which
 * loads what has failed and never saves. It is also called when something else on the page keeps it.
 */
export function useRefresh(repeat: () => unknown = () => {}, keepsPage: MaybeRefOrGetter<boolean> = true) {
  const holder = { repeat, keepsPage }
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
}

/** As `useRefresh`, for a view with several loads: "刷新" repeats each `load(work)` that has failed. */
export function useRepeatedLoads(keepsPage: MaybeRefOrGetter<boolean> = true) {
  const failed = new Set<() => Promise<unknown>>()

  /** True when this first try has succeeded. What must follow a success belongs inside `work`. */
  async function load(work: () => Promise<unknown>): Promise<boolean> {
    failed.delete(work)
    try {
      await work()
      return true
    } catch (error) {
      alreadyShown(error)
      failed.add(work)
      return false
    }
  }

  useRefresh(() => [...failed].map(load), keepsPage)
  return load
}

/** Changes whenever the page is created anew. */
export const pageKey = ref(0)

/** Creates the page anew. One on which something is worth keeping repeats its failed loads instead. */
export function showAnew(): void {
  const present = [...holders]
  if (present.some(({ keepsPage }) => toValue(keepsPage))) for (const { repeat } of present) repeat()
  else pageKey.value++
}
