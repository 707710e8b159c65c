import type { Ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useUploadInTurn } from '@/quorixMobile/form-engine/mobile/field/upload/useUploadInTurn'
import type { UploadedFile, UploadKind } from '@/quorixMobile/form-engine/shared/uploads/uploadedFiles'
import { useUploadList } from '@/quorixMobile/form-engine/shared/uploads/useUploadList'
import { storageAt } from '@/quorixMobile/foundation/api/storageApi'

/**
 * Manages a list of files. Each file is uploaded as soon as it is chosen, and deleted from the server when it
 * is removed from the list.
 */
export function useFeedbackFiles(
  files: Ref<UploadedFile[]>,
  domain: string,
  kind: UploadKind & { tooLargeText: string },
) {
  const list = useUploadList(files, kind, { domain })
  const send = useUploadInTurn(list, kind)

  function remove(position: number) {
    const id = files.value[position]?.id
    list.remove(position)
    if (id) storageAt(domain).deleteFile(id).catch(logUnlessShown)
  }

  return { add: (chosen: File[]) => void send(chosen), remove, thumbnailOf: list.thumbnailOf }
}
