import { ref } from 'vue'
import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { registryStorage } from './storage'

/**
 * A photo from the phone's camera has several megabytes. The pictures are mostly shown as small icons, and
 * long lists contain many of them.
 */
const LIMITS = { maxWidth: 640, maxHeight: 640, quality: 0.8 }

/** Returns a smaller copy of a picture, or the picture itself if it cannot be made smaller. */
const shrunk = (file: File) =>
  import('@/common/storage/shrinkPicture')
    .then(({ shrinkPicture }) => shrinkPicture(file, LIMITS))
    .catch(() => file)

/**
 * Uploads a picture of a person or a unit and resolves with its id. Resolves with undefined if the upload has
 * failed or the user has cancelled it. There is no time-out.
 */
export async function uploadForIdOrToast(file: File): Promise<string | undefined> {
  const percent = ref(0)
  const onProgress = (done: number) => (percent.value = done)
  try {
    const upload = async (signal: AbortSignal) =>
      registryStorage.uploadForm(await shrunk(file), { signal, onProgress })
    return (await whileLoading(upload, () => `上传中 ${percent.value}%`)).fileId
  } catch (failure) {
    logUnlessShown(failure)
    if (!isCancelled(failure)) toast('更新失败')
    return undefined
  }
}
