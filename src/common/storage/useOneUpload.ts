import { onScopeDispose, shallowRef } from 'vue'
import { whileUploading } from '../ui/loading/whileUploading'

/**
 * The one picture of a form on its way to the storage: a newer choice takes its place, and it can be taken back. `store`
 * gives its id, or nothing after telling the user why.
 */
export function useOneUpload(
  store: (file: File, signal: AbortSignal) => Promise<string | undefined>,
  onStored: (fileId: string) => void,
) {
  const running = shallowRef<{ name: string; controller: AbortController; end: Promise<boolean> }>()

  async function carry(file: File, signal: AbortSignal) {
    const fileId = await store(file, signal)
    if (signal.aborted) return true
    if (fileId) onStored(fileId)
    return Boolean(fileId)
  }

  /** The form no longer wants it. */
  function cancel() {
    running.value?.controller.abort()
    running.value = undefined
  }
  onScopeDispose(cancel)

  function upload(file: File) {
    cancel()
    const controller = new AbortController()
    const step = { name: file.name, controller, end: carry(file, controller.signal) }
    running.value = step
    void step.end.finally(() => running.value === step && cancel())
  }

  async function arrival() {
    while (running.value) if (!(await running.value.end)) return false
    return true
  }

  return {
    running,
    upload,
    cancel,
    /** For a save. False when the picture could not be stored; rejects when the user does not wait for it. */
    whileUploading: () => whileUploading(() => (running.value ? [running.value.name] : []), arrival),
  }
}
