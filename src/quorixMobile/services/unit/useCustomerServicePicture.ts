import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { wqspFileMeta } from '@/common/storage/fileMeta'
import { MEGABYTE } from '@/common/storage/fileSize'
import { useOneUpload } from '@/common/storage/useOneUpload'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { registryStorage } from '@/quorixMobile/foundation/api/storageApi'

const SIZE_LIMIT = 50 * MEGABYTE

async function store(file: File, signal: AbortSignal) {
  try {
    return (await registryStorage.uploadBase64(file, { meta: wqspFileMeta(file), signal })).fileId
  } catch (error) {
    logUnlessShown(error)
    if (!isCancelled(error)) notifyFailure(`${file.name}添加失败。`)
  }
}

/**
 * Uploads the picture of the customer service to the registry, and passes its file id to `take`. Pictures of
 * 50 MB or more are not uploaded.
 */
export function useCustomerServicePicture(take: (fileId: string) => void) {
  const upload = useOneUpload(store, take)

  function choose(file: File) {
    if (file.size >= SIZE_LIMIT) notifyFailure(`${file.name}图片超过最大上传限制`)
    else upload.upload(file)
  }

  return { ...upload, choose }
}
