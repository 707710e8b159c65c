import { ref } from 'vue'
import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { registryStorage } from './storage'

/**
 * Uploads a picture and resolves with its id. Resolves with undefined if the upload has failed or the user
 * has cancelled it. There is no time-out.
 */
export async function uploadForIdOrToast(file: File): Promise<string | undefined> {
  const percent = ref(0)
  const onProgress = (done: number) => (percent.value = done)
  try {
    const upload = (signal: AbortSignal) => registryStorage.uploadForm(file, { signal, onProgress })
    return (await whileLoading(upload, () => `上传中 ${percent.value}%`)).fileId
  } catch (failure) {
    logUnlessShown(failure)
    if (!isCancelled(failure)) toast('更新失败')
    return undefined
  }
}
