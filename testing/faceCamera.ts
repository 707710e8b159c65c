import { flushPromises } from '@vue/test-utils'
import { onTestFinished, vi } from 'vitest'
import * as detector from '@/faceTrack/tracker/detector'

/** The first bytes of a PNG file, as Base64. The simulated backend does not check more than these. */
export const PHOTO = 'iVBORw0KGgo='
export const CAPTURED = `data:image/png;base64,${PHOTO}`

/**
 * Simulates the camera, the canvas and the detector of the face tracker. With `show`, the test decides what
 * the detector finds in each frame.
 */
export function fakeFaceCameraAndTimers(screenWidth = 375) {
  const tracks: { isLive: boolean }[] = []
  let eyeWidths: number[] = []

  function newStream() {
    const track = { isLive: true, stop: () => void (track.isLive = false) }
    tracks.push(track)
    return { active: true, getTracks: () => [track] }
  }
  const getUserMedia = vi.fn(() => Promise.resolve(newStream()))

  function replace(target: object, name: string, value: unknown) {
    const original = Object.getOwnPropertyDescriptor(target, name)
    Object.defineProperty(target, name, { value, configurable: true, writable: true })
    onTestFinished(
      () =>
        void (original
          ? Object.defineProperty(target, name, original)
          : Reflect.deleteProperty(target, name)),
    )
  }
  const pen = { clearRect() {}, strokeRect() {}, drawImage() {}, getImageData() {} }
  replace(window, 'innerWidth', screenWidth)
  replace(navigator, 'mediaDevices', { getUserMedia })
  replace(HTMLVideoElement.prototype, 'srcObject', null)
  replace(HTMLVideoElement.prototype, 'videoWidth', 500)
  replace(HTMLCanvasElement.prototype, 'getContext', () => pen)
  replace(HTMLCanvasElement.prototype, 'toDataURL', () => CAPTURED)

  const detect = () => eyeWidths.map((width) => ({ x: 0, y: 0, width, height: width }))
  const loadDetector = vi.spyOn(detector, 'loadDetector').mockClear().mockResolvedValue(detect)

  // Uses fake timers. Functions that wait for a text, such as `see`, also move these timers forward, so the
  // page may check more frames than the test shows. It finds no eyes in these frames, because the simulated
  // detector only finds eyes during `show`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] })

  async function pass(milliseconds: number) {
    await flushPromises()
    vi.advanceTimersByTime(milliseconds)
    await flushPromises()
  }

  /**
   * Shows several frames to the camera, one after the other. Each list contains the widths of the eyes that
   * the detector finds in one frame.
   * In the first frame of each attempt, the page only searches for a face. So it does not notice a blink in
   * this frame.
   */
  async function show(...frames: number[][]) {
    for (eyeWidths of frames) await pass(100)
    eyeWidths = []
  }

  return {
    getUserMedia,
    loadDetector,
    newStream,
    pass,
    show,
    isOn: () => tracks.some((track) => track.isLive),
    /** Runs a complete attempt: the user blinks, and the picture is taken. */
    async blink() {
      await show([30], [30, 24], [35, 22])
      await pass(1500)
    },
  }
}
