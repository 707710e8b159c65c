import { flushPromises } from '@vue/test-utils'
import { onTestFinished, vi } from 'vitest'
import * as detector from '@/faceTrack/tracker/detector'

/** The first bytes of a PNG file, which is all that the simulated backend looks at. */
export const PHOTO = 'iVBORw0KGgo='
export const CAPTURED = `data:image/png;base64,${PHOTO}`

/** A camera, a canvas and a detector for the face tracker. The test says what is seen, frame by frame. */
export function installFaceCamera(screenWidth = 375) {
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

  // Waiting for a text moves this clock too, but only the frames of `show` hold anything.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] })

  async function pass(milliseconds: number) {
    await flushPromises()
    vi.advanceTimersByTime(milliseconds)
    await flushPromises()
  }

  /** One frame for each list of eye widths. An attempt uses its first to find the face. */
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
    /** A whole attempt, up to its picture. */
    async blink() {
      await show([30], [30, 24], [35, 22])
      await pass(1500)
    },
  }
}
