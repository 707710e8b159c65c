import { reactive, shallowReactive } from 'vue'
import { isCancelled } from '@/common/http/failure'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import { toast } from '@/common/ui/toast'
import { businessStorage } from '../../foundation/api/storageApi'
import { businessGateway } from '../../foundation/http/clients'
import { fileIdsIn, pictureSlots, slotNames, type SlotName } from '../core/pictureSlots'
import type { SignUp } from '../core/signUp'

/** As the kit's uploader draws it. */
export interface Picture {
  url?: string
  /** The device's preview of a chosen file. */
  objectUrl?: string
  file?: File
  isImage?: boolean
  /** In the place of the kit's status "uploading", which takes away the delete mark. */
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

const storedPicture = (fileId: string): Picture => ({
  url: storageImageUrl(businessGateway(), fileId),
  isImage: true,
  status: 'done',
  message: '',
  fileId,
})

/** The family's papers in their four slots. They outlive the form's step, and keep the sign-up's file ids in their order. */
export function usePictureSlots(signUp: SignUp) {
  const pictures = reactive<Record<SlotName, Picture[]>>({ card: [], prove: [], house: [], live: [] })
  const uploads = shallowReactive(new Map<File, Upload>())

  function writeIds(slot: SlotName) {
    const ids = pictures[slot].flatMap(({ fileId }) => fileId ?? [])
    signUp[pictureSlots[slot].field] = ids.join(',')
  }

  /** Whether the picture is stored, or no longer wanted. */
  async function send(slot: SlotName, picture: Picture, file: File, { signal }: AbortController) {
    Object.assign(picture, { isImage: true, isUploading: true })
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

  /** For a picture that has left its list. */
  function remove(slot: SlotName, picture: Picture) {
    cancel(picture)
    writeIds(slot)
  }

  function empty(slot: SlotName) {
    pictures[slot].forEach(cancel)
    pictures[slot] = []
  }

  /** Shows what the sign-up holds. */
  function restore() {
    for (const slot of slotNames) {
      empty(slot)
      pictures[slot] = fileIdsIn(signUp, slot).map(storedPicture)
    }
  }

  const hasFailed = (slot: SlotName) => pictures[slot].some(({ status }) => status === 'failed')

  const uploadsIn = (slots: SlotName[]) => [...uploads.values()].filter(({ slot }) => slots.includes(slot))

  /** Waits until nothing is being uploaded to these slots any more; false when something failed meanwhile. */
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
    hasFailed,
    isUploading: (slot: SlotName) => uploadsIn([slot]).length > 0,
    finishUploads,
  }
}

export type PictureSlots = ReturnType<typeof usePictureSlots>
