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
  let uploadCount = 0

  /** Once the content is stored, `add` has had its id. */
  function upload(
    kind: UploadKind,
    content: File | string,
    meta: WqspFileMeta,
    add: (fileId: string) => void,
  ) {
    const controller = new AbortController()
    const drop = () => controller.abort()
    const shown = reactive({ key: `upload-${++uploadCount}`, name: meta.fileName, percent: 0, drop })
    running[kind].push(shown)

    async function send(): Promise<Outcome> {
      const onProgress = (percent: number) => (shown.percent = percent)
      try {
        add(await uploadStream(content, { meta, onProgress, signal: controller.signal }))
        return 'stored'
      } catch (error) {
        alreadyShown(error)
        return isCancelled(error) ? 'dropped' : 'failed'
      } finally {
        running[kind] = running[kind].filter(({ key }) => key !== shown.key)
        outcomes.delete(outcome)
      }
    }
    const outcome: Promise<Outcome> = send()
    outcomes.add(outcome)
    return outcome
  }

  function addAttachments(files: File[]) {
    for (const file of files) {
      const meta = memoFileMeta(file)
      void upload('attachments', file, meta, (fileId) => draft.attachments.push(attachmentOf(fileId, meta)))
    }
  }

  function addImages(files: File[]) {
    for (const file of files) {
      const meta = memoFileMeta(file)
      void upload('images', file, meta, (fileId) => draft.images.push(imageOf(fileId, meta)))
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

  return {
    running,
    failedRecordings,
    addAttachments,
    addImages,
    record,
    retryRecordings,
    /** For a save: waits for the uploads that run now. False when one of them fails. */
    haveArrived: () =>
      whileUploading(
        () => Object.values(running).flatMap((uploads) => uploads.map(({ name }) => name)),
        async () => !(await Promise.all(outcomes)).includes('failed'),
      ),
  }
}
