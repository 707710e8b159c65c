import { computed, inject, shallowReactive, type InjectionKey } from 'vue'
import { isCancelled, isRequestFailure } from '@/common/http/failure'
import { kitServices } from '@/quorixMobile/desktop-kit/installKit'
import { businessStorage } from '@/quorixMobile/foundation/api/storageApi'

const TYPES = ['image/png', 'image/jpeg']

export const createUploads = () => shallowReactive(new Map<string, AbortController>())

/** The pictures on their way, by their place in the scene. */
export const pictureUploads: InjectionKey<ReturnType<typeof createUploads>> = Symbol('pictureUploads')

/**
 * Stores the picture for one place in the scene. The upload belongs to that place, and not to the box that is drawn while
 * its node is selected: whoever comes back finds it on its way, and the last choice counts. A failure is told, and
 * changes nothing.
 */
export function usePictureUpload(place: string) {
  const uploads = inject(pictureUploads, createUploads, true)

  function cancel() {
    uploads.get(place)?.abort()
    uploads.delete(place)
  }

  async function upload(file: File, onStored: (fileId: string) => void) {
    if (!TYPES.includes(file.type)) return void kitServices.$message.error('只能上传jpg/png文件')
    cancel()
    const controller = new AbortController()
    const { signal } = controller
    uploads.set(place, controller)
    try {
      const { fileId } = await businessStorage.uploadForm(file, { path: '/basic/auth/upload', signal })
      if (!signal.aborted) onStored(fileId)
    } catch (error) {
      if (isCancelled(error)) return
      if (!isRequestFailure(error)) console.error(error)
      kitServices.$message.error('图片上传失败')
    } finally {
      if (!signal.aborted) uploads.delete(place)
    }
  }

  return { busy: computed(() => uploads.has(place)), upload, cancel }
}
