import { reactive, shallowRef } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { alreadyShown, isCancelled } from '@/common/http/failure'
import { readJsonRecord } from '@/common/json'
import type { WqspFileMeta } from '@/common/storage/fileMeta'
import type { VoiceRecordResult } from '@/common/types/native'
import { whileUploading } from '@/common/ui/loading/whileUploading'
import { toast } from '@/common/ui/toast'
import { uploadStream } from '../api/memoFileApi'
import type { MemoDraft } from '../core/draft'
import { attachmentOf, imageOf, memoFileMeta, type RunningUpload } from '../core/files'
import { recordingMeta } from '../core/voiceNotes'

export interface Recording {
  data: string
  second?: number | string
}

/** A file that was taken back holds up no save. */
type Outcome = 'stored' | 'dropped' | 'failed'

type UploadKind = 'attachments' | 'images' | 'recordings'

/** Uploads files and recordings, each by itself. A file joins the draft, and a recording is placed, once it is stored. */
export function useDraftFiles(
  draft: MemoDraft,
  placeVoiceNote: (fileId: string, recording: Recording) => void,
) {
  const running = reactive<Record<UploadKind, RunningUpload[]>>({
    attachments: [],
    images: [],
    recordings: [],
  })
  /** A file can be chosen again; what was said exists nowhere else. */
  const failedRecordings = shallowRef<Recording[]>([])
  const outcomes = new Set<Promise<Outcome>>()
  /** Chosen files go one after another: side by side on an ordinary line, each would seem to hang. */
  let lastFile: Promise<Outcome> | undefined
  let uploadCount = 0

  /** Once the content is stored, `add` has had its id. */
  function upload(
    kind: UploadKind,
    content: File | string,
    meta: WqspFileMeta,
    add: (fileId: string) => void,
    turn?: Promise<Outcome>,
  ) {
    const controller = new AbortController()
    const key = `upload-${++uploadCount}`
    const leaveList = () => (running[kind] = running[kind].filter((upload) => upload.key !== key))
    function drop() {
      controller.abort()
      leaveList()
    }
    const shown = reactive({ key, name: meta.fileName, percent: 0, drop })
    running[kind].push(shown)

    async function send(): Promise<Outcome> {
      const onProgress = (percent: number) => (shown.percent = percent)
      await turn
      try {
        add(await uploadStream(content, { meta, onProgress, signal: controller.signal }))
        return 'stored'
      } catch (error) {
        alreadyShown(error)
        return isCancelled(error) ? 'dropped' : 'failed'
      } finally {
        leaveList()
        outcomes.delete(outcome)
      }
    }
    const outcome: Promise<Outcome> = send()
    outcomes.add(outcome)
    return outcome
  }

  function addFiles(kind: UploadKind, files: File[], add: (fileId: string, meta: WqspFileMeta) => void) {
    for (const file of files) {
      const meta = memoFileMeta(file)
      lastFile = upload(kind, file, meta, (fileId) => add(fileId, meta), lastFile)
    }
  }

  async function addRecording(recording: Recording) {
    const { data } = recording
    const outcome = await upload('recordings', data, recordingMeta(data), (fileId) =>
      placeVoiceNote(fileId, recording),
    )
    if (outcome !== 'stored') failedRecordings.value = [...failedRecordings.value, recording]
  }

  function record() {
    VARovaru.getRecordFromNative(null, (answer) => {
      const { restult, data, second } = readJsonRecord<VoiceRecordResult>(answer) ?? {}
      if (restult === '1' && data) void addRecording({ data, second })
      else toast('录音失败')
    })
  }

  function retryRecordings() {
    failedRecordings.value.forEach((recording) => void addRecording(recording))
    failedRecordings.value = []
  }

  /** For a save: sends the failed recordings again, and waits for all uploads. False when one of them fails. */
  function haveArrived() {
    retryRecordings()
    return whileUploading(
      () => Object.values(running).flatMap((uploads) => uploads.map(({ name }) => name)),
      async () => !(await Promise.all(outcomes)).includes('failed'),
    )
  }

  return {
    running,
    failedRecordings,
    addAttachments: (files: File[]) =>
      addFiles('attachments', files, (fileId, meta) => draft.attachments.push(attachmentOf(fileId, meta))),
    addImages: (files: File[]) =>
      addFiles('images', files, (fileId, meta) => draft.images.push(imageOf(fileId, meta))),
    record,
    retryRecordings,
    dropRecordings: () => void (failedRecordings.value = []),
    haveArrived,
  }
}
