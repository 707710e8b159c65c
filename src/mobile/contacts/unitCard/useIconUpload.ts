import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { useOneUpload } from '@/common/storage/useOneUpload'
import { toast } from '@/common/ui/toast'
import { registryStorage } from '@/smallModules/storage'

const LARGEST = 30 * 1024 * 1024

/** The picture is made this small before the upload, because a card shows it only as an icon. */
const LIMITS = { maxWidth: 100, maxHeight: 100, quality: 0 }

async function store(file: File, signal: AbortSignal) {
  try {
    const { shrinkPicture } = await import('@/common/storage/shrinkPicture')
    const small = await shrinkPicture(file, LIMITS)
    if (small.size > LARGEST) return void toast('请选择30M以内的图片')
    return (await registryStorage.uploadForm(small, { signal })).fileId
  } catch (failure) {
    logUnlessShown(failure)
    if (!isCancelled(failure)) toast('图片上传失败')
  }
}

/**
 * Uploads the picture of a card. `onStored` gets the file id of the stored picture. The user can cancel the
 * upload.
 */
export const useIconUpload = (onStored: (pictureId: string) => void) => useOneUpload(store, onStored)
