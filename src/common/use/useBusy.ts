import { readonly, ref } from 'vue'

const sendings = ref(0)

/** Returns whether any `useBusy` on this page is sending something. */
export const isSending = () => sendings.value > 0

/**
 * Prevents a button from sending twice: while the first request is running, another tap does nothing. `busy`
 * is true during that time.
 */
export function useBusy() {
  const busy = ref(false)

  /**
   * Runs `work` and returns its result. If earlier work is still running, does nothing and returns undefined.
   */
  async function run<T>(work: () => T | Promise<T>): Promise<T | undefined> {
    if (busy.value) return undefined
    busy.value = true
    sendings.value++
    try {
      return await work()
    } finally {
      busy.value = false
      sendings.value--
    }
  }

  return { busy: readonly(busy), run }
}
