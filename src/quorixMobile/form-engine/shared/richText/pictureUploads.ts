import type Quill from 'quill'
import type { Delta } from 'quill'
import { logUnlessShown } from '@/common/http/failure'
import { isClearRefusal } from '@/common/http/serverRefusal'
import { isRecord } from '@/common/json'
import type { UploadOptions } from '@/common/storage/uploadApi'
import { storageAt } from '../../../foundation/api/storageApi'
import type { Field } from '../../runtime/types'
import { PICTURES } from '../uploads/uploadedFiles'
import { createUploadMarkers } from './uploadMarkers'

/**
 * Uploads pictures for an editor. Until a picture is uploaded, a marker in the text shows its position and
 * the progress. If an upload fails, the user can tap the marker to repeat it.
 * `tell` shows a message to the user. If the editor is in a form `field`, the form is not saved before all pictures are
 * uploaded.
 */
export function createPictureUploads(
  quill: Quill,
  gateway: string,
  tell: (message: string) => void,
  field?: Field,
) {
  const markers = createUploadMarkers(quill)
  /** The uploads that are running or have failed. The keys are their ids. */
  const unfinished = new Map<string, AbortController>()
  /** Functions that repeat the failed uploads. The keys are the ids of the uploads. */
  const retries = new Map<string, () => void>()
  let lastId = 0

  /** Uploads a picture and returns its address on the server. */
  const send = async (file: File, options: UploadOptions) =>
    PICTURES.addressOf(gateway, (await storageAt(gateway).uploadForm(file, options)).fileId)

  /**
   * Resolves as soon as the user is not composing a word with an input method. Changing the text earlier
   * would interrupt the user.
   */
  const wordIsFinished = () =>
    new Promise<void>((resolve) => {
      if (quill.composition.isComposing) quill.once('composition-end', () => resolve())
      else resolve()
    })

  async function replaceMarker(id: string, content: string | { image: string }) {
    await wordIsFinished()
    // Returns false if the user has deleted the marker in the meantime.
    if (unfinished.delete(id)) markers.replace(id, content)
  }

  /** Lets the user repeat a failed upload, because a photo may exist nowhere else. */
  function offerRetry(file: File, id: string, upload: AbortController) {
    const marker = markers.find(id) ?? markers.add(id)
    marker?.showRetry()
    tell('图片上传失败')
    const isRepeatedOrAborted = new Promise<void>((resolve) => {
      upload.signal.addEventListener('abort', () => resolve())
      retries.set(id, () => {
        retries.delete(id)
        markers.find(id)?.showPercent(0)
        uploadAndInsert(file, id, upload)
        resolve()
      })
    })
    void field?.refuseSaveUntil(isRepeatedOrAborted, '有图片上传失败，请点击重试或删除')
  }

  function uploadAndInsert(file: File, id: string, upload: AbortController) {
    const onProgress = (percent: number) => markers.find(id)?.showPercent(percent)
    const isOver = send(file, { onProgress, signal: upload.signal }).then(
      (image) => replaceMarker(id, { image }),
      (failure: unknown) => {
        logUnlessShown(failure)
        if (upload.signal.aborted) return
        if (!isClearRefusal(failure)) return offerRetry(file, id, upload)
        tell('图片上传失败，请重新添加')
        return replaceMarker(id, '[upload error]')
      },
    )
    void field?.holdSave(isOver, PICTURES.busyText)
  }

  function abort(id: string) {
    unfinished.get(id)?.abort()
    unfinished.delete(id)
    retries.delete(id)
  }

  /** Adds the marker again, at the end of the text. */
  function restoreMarker(id: string) {
    const marker = markers.add(id)
    if (retries.has(id)) marker?.showRetry()
  }

  const contains = ({ ops }: Delta, id: string) =>
    ops.some(({ insert }) => isRecord(insert) && insert.uploadMarker === id)

  quill.on('text-change', (_change, before, source) => {
    for (const id of unfinished.keys()) {
      const isRemoved = contains(before, id) && !markers.find(id)
      if (isRemoved && source === 'user') abort(id)
      // The page has replaced the whole text, for example by the text of a linked record. The editor must have finished this
      // change before the next one.
      else if (isRemoved) queueMicrotask(() => restoreMarker(id))
    }
    // The user may bring a deleted marker back with "undo". It is removed again, because no picture will replace it.
    if (source === 'user') markers.removeUnless((id) => unfinished.has(id))
  })

  markers.onTap((id) => retries.get(id)?.())

  return {
    /**
     * Starts to upload a picture, and returns the id of the upload. Immediately after this call, insert a marker with
     * this id into the text.
     */
    start(file: File) {
      const id = String(++lastId)
      const upload = new AbortController()
      unfinished.set(id, upload)
      uploadAndInsert(file, id, upload)
      return id
    },

    /** Cancels all uploads. Returns false if no picture was uploading. */
    cancel(): boolean {
      const wasUploading = unfinished.size > 0
      unfinished.forEach((_, id) => abort(id))
      return wasUploading
    },
  }
}
