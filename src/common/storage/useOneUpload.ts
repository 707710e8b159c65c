import { ref } from 'vue'
import { useLatest } from '../use/useLatest'

/**
 * The one picture of a form on its way to the storage. `current` is there meanwhile, so that a save can wait for it; it
 * resolves with false if that picture could not be stored. `store` gives its id, or nothing after telling the user why.
 */
export function useOneUpload(
  store: (file: File) => Promise<string | undefined>,
  onStored: (fileId: string) => void,
) {
  const current = ref<Promise<boolean>>()
  const latest = useLatest()

  async function carry(file: File) {
    const isLatest = latest.start()
    const fileId = await store(file)
    if (fileId && isLatest()) onStored(fileId)
    return Boolean(fileId)
  }

  function upload(file: File) {
    const step = carry(file).finally(() => {
      if (current.value === step) current.value = undefined
    })
    current.value = step
  }

  /** The form no longer wants it. */
  function cancel() {
    latest.cancel()
    current.value = undefined
  }

  return { current, upload, cancel }
}
