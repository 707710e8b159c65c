import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { wqspFileMeta } from '@/common/storage/fileMeta'
import { MEGABYTE } from '@/common/storage/fileSize'
import { useOneUpload } from '@/common/storage/useOneUpload'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { registryStorage } from '@/quorixMobile/foundation/api/storageApi'

const LARGEST = 50 * MEGABYTE

/** Returns a small copy of a picture. The text on a photo of a paper card can still be read. */
async function smallCopyOf(picture: File) {
  const { shrinkPicture } = await import('@/common/storage/shrinkPicture')
  return shrinkPicture(picture, { maxWidth: 400, quality: 0.9, mimeType: 'image/jpeg' })
}

/**
 * Uploads a picture to the registry, and calls `onStored` with its file id. The upload can be cancelled.
 * Pictures of 50 MB or more are not uploaded. If `shrinks` is set, only a small copy is uploaded.
 */
export function useRegistryPicture(onStored: (fileId: string) => void, { shrinks = false } = {}) {
  async function store(file: File, signal: AbortSignal) {
    try {
      const sent = shrinks ? await smallCopyOf(file) : file
      const meta = { ...wqspFileMeta(file), fileSize: sent.size }
      return (await registryStorage.uploadBase64(sent, { meta, signal })).fileId
    } catch (error) {
      logUnlessShown(error)
      if (!isCancelled(error)) notifyFailure(`${file.name}添加失败。`)
    }
  }
  const { upload, ...others } = useOneUpload(store, onStored)

  function uploadUnlessTooLarge(file: File) {
    if (file.size >= LARGEST) notifyFailure(`${file.name}图片超过最大上传限制`)
    else upload(file)
  }
  return { ...others, upload: uploadUnlessTooLarge }
}
