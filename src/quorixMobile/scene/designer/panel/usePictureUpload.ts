import { computed, inject, shallowReactive, type InjectionKey } from 'vue'
import { isCancelled, isRequestFailure } from '@/common/http/failure'
import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'
import { businessStorage } from '@/quorixMobile/foundation/api/storageApi'

const TYPES = ['image/png', 'image/jpeg']

export const createUploads = (): Map<string, AbortController> =>
  shallowReactive(new Map<string, AbortController>())

/** The running uploads. The key says to which node and field the picture belongs. */
export const pictureUploads: InjectionKey<ReturnType<typeof createUploads>> = Symbol('pictureUploads')

/**
 * Uploads a picture for one field of a node. The upload continues if the user selects another node. If the
 * user chooses another picture during the upload, only the newer picture is stored.
 */
export function usePictureUpload(fieldKey: string) {
  const uploads = inject(pictureUploads, createUploads, true)

  function cancel() {
    uploads.get(fieldKey)?.abort()
    uploads.delete(fieldKey)
  }

  async function upload(file: File, onStored: (fileId: string) => void) {
    if (!TYPES.includes(file.type)) return void kitServices.$message.error('只能上传jpg/png文件')
    cancel()
    const controller = new AbortController()
    const { signal } = controller
    uploads.set(fieldKey, controller)
    try {
      const { fileId } = await businessStorage.uploadForm(file, { path: '/basic/auth/upload', signal })
      if (!signal.aborted) onStored(fileId)
    } catch (error) {
      if (isCancelled(error)) return
      if (!isRequestFailure(error)) console.error(error)
      kitServices.$message.error('图片上传失败')
    } finally {
      if (!signal.aborted) uploads.delete(fieldKey)
    }
  }

  return { busy: computed(() => uploads.has(fieldKey)), upload, cancel }
}
