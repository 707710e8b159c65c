import { ref } from 'vue'
import { alreadyShown, isCancelled } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { registryStorage } from './storage'

/** The stored picture's id; nothing when the upload failed or the user gave it up. It has no time limit. */
export async function uploadPicture(file: File): Promise<string | undefined> {
  const percent = ref(0)
  const onProgress = (done: number) => (percent.value = done)
  try {
    const upload = (signal: AbortSignal) => registryStorage.uploadForm(file, { signal, onProgress })
    return (await whileLoading(upload, () => `上传中 ${percent.value}%`)).fileId
  } catch (failure) {
    alreadyShown(failure)
    if (!isCancelled(failure)) toast('更新失败')
    return undefined
  }
}
