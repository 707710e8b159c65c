import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { MEGABYTE } from '@/common/storage/fileSize'
import { useOneUpload } from '@/common/storage/useOneUpload'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { registryStorage } from '@/quorixMobile/foundation/api/storageApi'

const LARGEST = 50 * MEGABYTE

/**
 * The size and quality of the uploaded photo. The photo is small, but the text on the paper card can still be
 * read.
 */
const LOOK = { maxWidth: 400, quality: 0.9, mimeType: 'image/jpeg' } as const

async function store(file: File, signal: AbortSignal) {
  if (file.size >= LARGEST) return void notifyFailure(`${file.name}图片超过最大上传限制`)
  try {
    const { shrinkPicture } = await import('@/common/storage/shrinkPicture')
    const small = await shrinkPicture(file, LOOK)
    const meta = { fileType: file.type, fileName: file.name, fileSize: small.size }
    return (await registryStorage.uploadBase64(small, { meta, signal })).fileId
  } catch (failure) {
    logUnlessShown(failure)
    if (!isCancelled(failure)) notifyFailure(`${file.name}添加失败。`)
  }
}

/**
 * Uploads the photo of a paper card to the registry, and calls `onStored` with its file id. The upload can be
 * cancelled.
 */
export const usePaperPicture = (onStored: (fileId: string) => void) => useOneUpload(store, onStored)
