import { onScopeDispose, ref, shallowReactive } from 'vue'
import { Refusal } from '@/common/http/failure'
import { wqspFileMeta } from '@/common/storage/fileMeta'
import { toast } from '@/common/ui/toast'
import { registryStorage } from '@/smallModules/storage'

export interface SampleUpload {
  key: number
  file: File
  percent: number
  /** Set after the file has been stored. */
  fileId?: string
  failure?: string
  controller: AbortController
}

export function useFileUploads() {
  const way = ref<'uploadForm' | 'uploadBase64'>('uploadForm')
  const uploads = shallowReactive(new Set<SampleUpload>())
  let lastKey = 0

  async function add(file: File) {
    const controller = new AbortController()
    const upload = shallowReactive<SampleUpload>({ key: ++lastKey, file, percent: 0, controller })
    uploads.add(upload)
    try {
      const stored = await registryStorage[way.value](file, {
        meta: wqspFileMeta(file),
        signal: controller.signal,
        onProgress: (percent) => (upload.percent = percent),
      })
      upload.fileId = stored.fileId
    } catch (failure) {
      upload.failure = (failure instanceof Refusal && failure.message) || '上传失败'
    }
  }

  function remove(upload: SampleUpload) {
    uploads.delete(upload)
    upload.controller.abort()
    if (upload.fileId) registryStorage.deleteFile(upload.fileId).catch(() => toast('文件未能从服务器删除'))
  }

  onScopeDispose(() => uploads.forEach(({ controller }) => controller.abort()))
  return { way, uploads, add, remove }
}
