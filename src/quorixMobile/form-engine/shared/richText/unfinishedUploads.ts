import type Quill from 'quill'
import type { Delta } from 'quill'
import { isRecord } from '@/common/json'
import { createUploadMarkers } from './uploadMarkers'

interface Upload {
  abort: () => void
  /** Repeats the upload. Only set after a failure. */
  retry?: () => void
}

/**
 * Resolves as soon as the user is not composing a word with an input method. Changing the text earlier would interrupt the
 * user.
 */
const wordIsFinished = (quill: Quill) =>
  new Promise<void>((resolve) => {
    if (quill.composition.isComposing) quill.once('composition-end', () => resolve())
    else resolve()
  })

/**
 * Keeps a marker in the text for each picture that is not uploaded yet. If the user deletes the marker, the upload is
 * aborted. If the page replaces the whole text, the marker is added again.
 */
export function createUnfinishedUploads(quill: Quill) {
  const markers = createUploadMarkers(quill)
  /** The uploads that are running or have failed. The keys are the ids of their markers. */
  const uploads = new Map<string, Upload>()
  let lastId = 0

  /** Adds the marker of this upload if the text does not contain it. */
  function ensureMarker(id: string) {
    const upload = uploads.get(id)
    if (!upload) return
    const marker = markers.find(id) ?? markers.addAtEnd(id)
    if (upload.retry) marker?.showRetry()
  }

  function abort(id: string) {
    uploads.get(id)?.abort()
    uploads.delete(id)
  }

  const contains = ({ ops }: Delta, id: string) =>
    ops.some(({ insert }) => isRecord(insert) && insert.uploadMarker === id)

  quill.on('text-change', (_change, before, source) => {
    for (const id of uploads.keys()) {
      const isRemoved = contains(before, id) && !markers.find(id)
      if (isRemoved && source === 'user') abort(id)
      // The page has replaced the whole text, for example by the text of a linked record. The editor must have finished this
      // change before the next one.
      else if (isRemoved) queueMicrotask(() => ensureMarker(id))
    }
    // The user may bring a deleted marker back with "undo". It is removed again, because no picture will replace it.
    if (source === 'user') markers.removeUnless((id) => uploads.has(id))
  })

  markers.onTap((id) => {
    const upload = uploads.get(id)
    const retry = upload?.retry
    if (!retry) return
    upload.retry = undefined
    markers.find(id)?.showPercent(0)
    retry()
  })

  return {
    /** Returns the id of a new upload. The caller must immediately insert a marker with this id into the text. */
    add(abortUpload: () => void): string {
      const id = String(++lastId)
      uploads.set(id, { abort: abortUpload })
      return id
    },

    showPercent: (id: string, percent: number) => markers.find(id)?.showPercent(percent),

    /** Shows that the upload has failed. Calls `retry` when the user taps the marker. */
    showRetry(id: string, retry: () => void) {
      const upload = uploads.get(id)
      if (upload) upload.retry = retry
      ensureMarker(id)
    },

    /** Replaces the marker by the uploaded picture, or by a text. Does nothing if the user has deleted the marker. */
    async finish(id: string, content: string | { image: string }) {
      await wordIsFinished(quill)
      // The marker is missing if the picture was added to a code block, which cannot contain it.
      ensureMarker(id)
      if (uploads.delete(id)) markers.replace(id, content)
    },

    /** Aborts all uploads. Returns false if there were none. */
    abortAll(): boolean {
      const hadUploads = uploads.size > 0
      for (const id of uploads.keys()) abort(id)
      return hadUploads
    },
  }
}
