import { readonly, ref } from 'vue'

const sendings = ref(0)

/** Whether anything on this page is being sent. */
export const isSending = () => sendings.value > 0

/** Lets one sending run at a time: a second tap meanwhile does nothing. */
export function useBusy() {
  const busy = ref(false)

  /** The outcome of `work`; nothing when earlier work is still running. */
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
