import { onScopeDispose, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { wqspFileMeta } from '@/common/storage/fileMeta'
import { MEGABYTE } from '@/common/storage/fileSize'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { registryStorage } from '@/quorixMobile/foundation/api/storageApi'

const SIZE_LIMIT = 50 * MEGABYTE

/** Stores one picture at a time: a newer choice takes the place of the upload under way. */
export function useAvatarUpload(take: (fileId: string) => void) {
  const running = shallowRef<{ abort(): void; stored: Promise<boolean> }>()
  const cancel = () => running.value?.abort()
  onScopeDispose(cancel)

  async function store(file: File, signal: AbortSignal) {
    try {
      const { fileId } = await registryStorage.uploadBase64(file, { meta: wqspFileMeta(file), signal })
      take(fileId)
      return true
    } catch (error) {
      alreadyShown(error)
      if (!signal.aborted) notifyFailure(`${file.name}添加失败。`)
      return false
    }
  }

  function choose(file: File) {
    if (file.size >= SIZE_LIMIT) return notifyFailure(`${file.name}图片超过最大上传限制`)
    cancel()
    const upload = new AbortController()
    const stored = store(file, upload.signal)
    const run = { abort: () => upload.abort(), stored }
    running.value = run
    void stored.then(() => {
      if (running.value === run) running.value = undefined
    })
  }

  return {
    running,
    choose,
    /** Waits for the upload under way. False when that has failed. */
    settled: async () => (await running.value?.stored) ?? true,
  }
}
