import { shallowRef } from 'vue'
import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { alertDialog } from '@/common/ui/dialog'
import { whileLoading } from '@/common/ui/loading/loading'
import { useLatest } from '@/common/use/useLatest'
import { askShell } from '@/smallModules/nativeHelper'
import { submissions } from './submissions'
import { usePageCapture, type CameraView } from './usePageCapture'

interface TrackerOptions {
  trackType?: string
  /** True if the shell takes the photo with its own camera screen. */
  isNative: boolean
  view: CameraView
  /** If the server has rejected the photo, `reason` is the server's message. */
  onResult: (data: unknown, reason?: string) => void
  onCancel: () => void
}

const FIRST_STATUS = '人脸录入中...'

/**
 * Gets one picture, from the shell or from the camera of the web view, and sends it to the server to enrol or
 * check the face.
 */
export function useFaceTracker({ trackType, isNative, view, onResult, onCancel }: TrackerOptions) {
  const isCheck = trackType === 'check'
  const submission = submissions[isCheck ? 'check' : 'enrol']
  /** Empty until the picture is taken. */
  const picture = shallowRef('')
  /** True if there is a picture that was not sent yet. So no picture is sent twice. */
  const canSubmit = shallowRef(false)
  const status = shallowRef(FIRST_STATUS)
  /** Ends the photo of the shell, the upload and the dialog after it when the user starts again or leaves. */
  const latest = useLatest()

  function keep(taken: string) {
    picture.value = taken
    canSubmit.value = true
  }

  const pageCapture = usePageCapture(view, {
    onStatus: (text) => (status.value = text),
    onPicture(taken) {
      keep(taken)
      status.value = submission.capturedText
      if (isCheck) void submit()
    },
  })

  async function captureInShell() {
    const isLatest = latest.start()
    const taken = await askShell('openCamera', { trackType })
    if (!isLatest()) return
    if (!taken || taken === 'back') return onCancel()
    keep(taken)
    await submit()
  }

  async function submit() {
    if (!canSubmit.value) return
    canSubmit.value = false
    const isLatest = latest.start()
    const send = () => submission.send({ image: picture.value })
    let isGivenUp = false
    const answer = await whileLoading(send, submission.waitingText).catch((error: unknown) => {
      logUnlessShown(error)
      isGivenUp = isCancelled(error)
    })
    if (!isLatest()) return
    if (isGivenUp) return start()
    if (answer && submission.isResult(answer))
      return onResult(answer.data, answer.status === 200 ? undefined : answer.message)

    // The reason tells the user what to do differently in the next picture.
    const reason = answer && answer.status !== 200 && answer.message ? `：${answer.message}` : ''
    await alertDialog({ ...submission.failure, message: submission.failure.message + reason })
    if (isLatest()) start()
  }

  function close() {
    latest.cancel()
    pageCapture.stop()
    picture.value = ''
    canSubmit.value = false
  }

  function start() {
    close()
    status.value = FIRST_STATUS
    void (isNative ? captureInShell() : pageCapture.start())
  }

  return {
    status,
    picture,
    canSubmit,
    start,
    submit,
    close,
    play: pageCapture.play,
  }
}
