import { computed, shallowRef } from 'vue'
import { isCancelled, logUnlessShown } from '@/common/http/failure'
import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'
import { businessStorage } from '@/quorixMobile/foundation/api/storageApi'

const TYPES = ['image/png', 'image/jpeg']

/** Uploads a picture for a field. The upload continues if the user selects another node. */
export function usePictureUpload() {
  const running = shallowRef<AbortController>()

  function cancel() {
    running.value?.abort()
    running.value = undefined
  }

  async function upload(file: File, onStored: (fileId: string) => void) {
    if (!TYPES.includes(file.type)) return void kitServices.$message.error('只能上传jpg/png文件')
    cancel()
    const controller = new AbortController()
    const { signal } = controller
    running.value = controller
    try {
      const { fileId } = await businessStorage.uploadForm(file, { path: '/basic/auth/upload', signal })
      if (!signal.aborted) onStored(fileId)
    } catch (error) {
      if (isCancelled(error)) return
      logUnlessShown(error)
      kitServices.$message.error('图片上传失败')
    } finally {
      if (!signal.aborted) running.value = undefined
    }
  }

  return { busy: computed(() => !!running.value), upload, cancel }
}
