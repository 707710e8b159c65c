import { readonly, ref } from 'vue'

/** Lets one sending run at a time: a second tap meanwhile does nothing. */
export function useBusy() {
  const busy = ref(false)

  /** The outcome of `work`; nothing when earlier work is still running. */
  async function run<T>(work: () => T | Promise<T>): Promise<T | undefined> {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await work()
    } finally {
      busy.value = false
    }
  }

  return { busy: readonly(busy), run }
}
