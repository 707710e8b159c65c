import { isCancelled, isRequestFailure } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { kitServices } from '@/quorixMobile/desktop-kit/installKit'
import { businessStorage } from '@/quorixMobile/foundation/api/storageApi'

const TYPES = ['image/png', 'image/jpeg']

/** Stores one picture at a time. A failure is told, and changes nothing. */
export function usePictureUpload() {
  const { busy, run } = useBusy()
  let running = new AbortController()

  const upload = (file: File, onStored: (fileId: string) => void) =>
    run(async () => {
      if (!TYPES.includes(file.type)) return void kitServices.$message.error('只能上传jpg/png文件')
      running = new AbortController()
      const { signal } = running
      try {
        onStored((await businessStorage.uploadForm(file, { path: '/basic/auth/upload', signal })).fileId)
      } catch (error) {
        if (isCancelled(error)) return
        if (!isRequestFailure(error)) console.error(error)
        kitServices.$message.error('图片上传失败')
      }
    })

  return { busy, upload, cancel: () => running.abort() }
}
