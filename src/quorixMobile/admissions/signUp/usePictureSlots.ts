import { reactive, shallowReactive } from 'vue'
import { isCancelled } from '@/common/http/failure'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import { toast } from '@/common/ui/toast'
import { businessStorage } from '../../foundation/api/storageApi'
import { businessGateway } from '../../foundation/http/clients'
import { fileIdsIn, pictureSlots, slotNames, type SlotName } from '../core/pictureSlots'
import type { SignUp } from '../core/signUp'

/** A picture, with the properties that Vant's uploader expects. */
export interface Picture {
  url?: string
  /** The local address of a chosen file, for the preview. */
  objectUrl?: string
  file?: File
  isImage?: boolean
  /**
   * True while the picture is uploading. Vant's own status "uploading" is not used, because the uploader
   * would then hide the delete button.
   */
  isUploading?: boolean
  status?: '' | 'uploading' | 'done' | 'failed'
  message?: string
  fileId?: string
}

interface Upload {
  slot: SlotName
  controller: AbortController
  outcome: Promise<boolean>
}

const UPLOAD_PATH = '/erp/third/auth/uploadImage'

// The address of a picture needs no token, so anybody who knows the file id can load the picture. Only a
// change of the server could prevent this.
const storedPicture = (fileId: string): Picture => ({
  url: storageImageUrl(businessGateway(), fileId),
  isImage: true,
  status: 'done',
  message: '',
  fileId,
})

/**
 * Manages the pictures of the family's documents in the four picture fields of the sign-up. Uploads continue
 * when the user leaves the form for another step. The file ids are written into the sign-up in the order of
 * the pictures.
 */
export function usePictureSlots(signUp: SignUp) {
  const pictures = reactive<Record<SlotName, Picture[]>>({ card: [], prove: [], house: [], live: [] })
  const uploads = shallowReactive(new Map<File, Upload>())

  function writeIds(slot: SlotName) {
    const ids = pictures[slot].flatMap(({ fileId }) => fileId ?? [])
    signUp[pictureSlots[slot].field] = ids.join(',')
  }

  /**
   * Uploads a picture. Returns false if the upload has failed. A cancelled upload does not count as failed,
   * because its picture is no longer needed.
   */
  async function send(slot: SlotName, picture: Picture, file: File, { signal }: AbortController) {
    Object.assign(picture, { isImage: true, isUploading: true, status: '', message: '' })
    try {
      const { fileId } = await businessStorage.uploadForm(file, { path: UPLOAD_PATH, signal })
      Object.assign(picture, { isUploading: false, status: 'done', fileId })
      writeIds(slot)
      return true
    } catch (error) {
      if (isCancelled(error)) return true
      Object.assign(picture, { isUploading: false, status: 'failed', message: '上传失败' })
      toast('当前报名学生过多，请稍后重试')
      return false
    } finally {
      uploads.delete(file)
    }
  }

  function upload(slot: SlotName, picture: Picture) {
    if (!picture.file) return
    const controller = new AbortController()
    uploads.set(picture.file, { slot, controller, outcome: send(slot, picture, picture.file, controller) })
  }

  const cancel = ({ file }: Picture) => file && uploads.get(file)?.controller.abort()

  /**
   * Cancels the upload of a picture that was removed from its list, and updates the file ids in the sign-up.
   * Remove the picture from the list before you call this function.
   */
  function remove(slot: SlotName, picture: Picture) {
    cancel(picture)
    writeIds(slot)
  }

  function empty(slot: SlotName) {
    pictures[slot].forEach(cancel)
    pictures[slot] = []
  }

  /** Shows the pictures that the sign-up already contains. */
  function restore() {
    for (const slot of slotNames) {
      empty(slot)
      pictures[slot] = fileIdsIn(signUp, slot).map(storedPicture)
    }
  }

  const failedIn = (slot: SlotName) => pictures[slot].filter(({ status }) => status === 'failed')
  const retryFailed = (slot: SlotName) => failedIn(slot).forEach((picture) => upload(slot, picture))

  const uploadsIn = (slots: SlotName[]) => [...uploads.values()].filter(({ slot }) => slots.includes(slot))

  /**
   * Waits until all running uploads to these picture fields have ended. Returns false if one of them has
   * failed.
   */
  async function finishUploads(slots: SlotName[]): Promise<boolean> {
    let hasFailed = false
    for (let running = uploadsIn(slots); running.length; running = uploadsIn(slots)) {
      const outcomes = await Promise.all(running.map(({ outcome }) => outcome))
      hasFailed ||= outcomes.includes(false)
    }
    return !hasFailed
  }

  return {
    pictures,
    uploads,
    upload,
    remove,
    empty,
    restore,
    retryFailed,
    hasFailed: (slot: SlotName) => failedIn(slot).length > 0,
    isUploading: (slot: SlotName) => uploadsIn([slot]).length > 0,
    finishUploads,
  }
}

export type PictureSlots = ReturnType<typeof usePictureSlots>
