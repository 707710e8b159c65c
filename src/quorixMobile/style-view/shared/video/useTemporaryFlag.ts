import { onScopeDispose, ref } from 'vue'

/** Returns a flag, and a function that sets the flag to true for some seconds. */
export function useTemporaryFlag() {
  const isRecent = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  function raise(seconds: number) {
    clearTimeout(timer)
    isRecent.value = true
    timer = setTimeout(() => (isRecent.value = false), seconds * 1000)
  }

  return [isRecent, raise] as const
}
