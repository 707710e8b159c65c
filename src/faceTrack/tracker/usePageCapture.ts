import { onScopeDispose } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { askShell } from '@/smallModules/nativeHelper'
import { loadDetector } from './detector'
import { useCamera } from './useCamera'
import { createViewfinder, type Viewfinder } from './viewfinder'
import { watchForBlink } from './watchForBlink'

export interface CameraView {
  side: number
  video(): HTMLVideoElement
  surface(): HTMLCanvasElement
}

interface Listener {
  onStatus: (text: string) => void
  onPicture: (picture: string) => void
}

const cameraFaults = { unsupported: '您的浏览器不支持访问用户媒体设备', failed: '访问用户媒体失败' }

/**
 * Takes a picture with the camera of the web view: asks for permission, opens the camera, finds the face, and
 * waits for a blink.
 */
export function usePageCapture(view: CameraView, { onStatus, onPicture }: Listener) {
  const camera = useCamera()
  const latest = useLatest()
  let viewfinder: Viewfinder | undefined
  /** Only set while the camera waits for a blink. */
  let stopWatching: (() => void) | undefined
  /**
   * True if the camera is off, because the page was hidden before the picture was taken. The camera starts again
   * when the page is visible.
   */
  let isPaused = false

  async function start() {
    stop()
    viewfinder?.clear()
    const isLatest = latest.start()
    const permission = await askShell('openCamera', {})
    if (!isLatest()) return
    if (permission !== 'ok') return fail('无权限获取用户人脸信息')

    // Loads the face detector only now. If the user does not allow the camera, the detector is not needed.
    const detecting = loadDetector().catch(logUnlessShown)
    const outcome = await camera.open(view.video())
    if (!isLatest() || outcome === 'closed') return
    if (outcome !== 'open') return fail(cameraFaults[outcome])

    const detect = await detecting
    if (!isLatest()) return
    if (!detect) return fail('访问用户媒体失败，请重试')

    const finder = (viewfinder ??= createViewfinder(view.video(), view.surface(), view.side))
    stopWatching = watchForBlink(finder, detect, { onStatus, onReady: () => capture(finder) })
    if (document.hidden) pause()
  }

  function capture(finder: Viewfinder) {
    const picture = finder.capture()
    stop()
    onPicture(picture)
  }

  function fail(text: string) {
    stop()
    onStatus(text)
  }

  function stop() {
    latest.cancel()
    stopWatching?.()
    stopWatching = undefined
    camera.close()
    isPaused = false
  }

  /**
   * Turns the camera off while the page is hidden. Does nothing while the camera is still opening, because
   * the phone's permission dialog also hides the page.
   */
  function pause() {
    if (!stopWatching) return
    stop()
    isPaused = true
  }

  function onVisibilityChange() {
    if (document.hidden) pause()
    else if (isPaused) void start()
  }

  document.addEventListener('visibilitychange', onVisibilityChange)
  onScopeDispose(() => {
    document.removeEventListener('visibilitychange', onVisibilityChange)
    stop()
  })

  return { start, stop, play: camera.play }
}
