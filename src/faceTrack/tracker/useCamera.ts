import { onScopeDispose } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'

/** "closed" means that `close` was called while the camera was still starting. */
export type CameraOutcome = 'open' | 'unsupported' | 'failed' | 'closed'

const FRONT_CAMERA = { video: { width: 500, height: 500, facingMode: 'user' } }

const stopTracks = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop())

/** Shows the front camera in a video element. The camera is turned off when the component is unmounted. */
export function useCamera() {
  const latest = useLatest()
  let shown: { stream: MediaStream; video: HTMLVideoElement } | undefined

  async function open(video: HTMLVideoElement): Promise<CameraOutcome> {
    close()
    if (!navigator.mediaDevices?.getUserMedia) return 'unsupported'
    const isLatest = latest.start()
    const stream = await navigator.mediaDevices.getUserMedia(FRONT_CAMERA).catch(logUnlessShown)
    if (!isLatest()) {
      if (stream) stopTracks(stream)
      return 'closed'
    }
    if (!stream?.active) return 'failed'
    shown = { stream, video }
    video.srcObject = stream
    play()
    return 'open'
  }

  /** `video.play()` is rejected if the camera is turned off before its first frame. This is no error. */
  const play = () => void shown?.video.play().catch(() => {})

  function close() {
    latest.cancel()
    if (!shown) return
    stopTracks(shown.stream)
    shown.video.pause()
    shown.video.srcObject = null
    shown = undefined
  }

  onScopeDispose(close)
  return { open, play, close }
}
