import { ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { registryStorage } from './storage'

/** The stored picture's id; nothing when the upload failed or the user gave it up. It has no time limit. */
export async function uploadPicture(file: File): Promise<string | undefined> {
  const cancelling = new AbortController()
  const percent = ref(0)
  const options = { signal: cancelling.signal, onProgress: (done: number) => (percent.value = done) }
  try {
    const upload = () => registryStorage.uploadForm(file, options)
    const stored = await whileLoading(
      upload,
      () => `上传中 ${percent.value}%`,
      () => cancelling.abort(),
    )
    return stored.fileId
  } catch (failure) {
    alreadyShown(failure)
    if (!cancelling.signal.aborted) toast('更新失败')
    return undefined
  }
}
