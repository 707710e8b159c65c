// Checks three things about the face check: the large face detector is only loaded when it is needed, it does
// not get too many camera frames, and the camera is switched off when the user cancels.
import type { Page } from 'playwright-core'
import type { ShellChannel } from '@/common/bridge/protocol'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'
import { kilobytes, readScripts } from '../scriptCode'
import { isScript, watchRest } from '../waves'

/** A name by which the code of the face detector can be found in a script. Minifying does not change it. */
const DETECTOR_CODE = /ViolaJones/
const WATCH_SECONDS = 3

interface CameraWatch {
  /** The number of frames that were passed to the detector. */
  frames: number
  tracks: MediaStreamTrack[]
}
declare const cameraWatch: CameraWatch
declare const NativeShellBridge: ShellChannel

/**
 * Runs in the page. Allows the page to use the camera, and records how the page uses it. Only on an iPhone
 * (`deviceType` 2), the request to open the camera gets no response, because the real iPhone app takes the
 * photo itself.
 */
function watchCamera(deviceType: string) {
  const watch: CameraWatch = { frames: 0, tracks: [] }
  Object.assign(window, { cameraWatch: watch })

  const call = NativeShellBridge.callHandler.bind(NativeShellBridge)
  NativeShellBridge.callHandler = (name, payload, onAnswer) => {
    if (name === 'userInfo')
      return call(name, payload, (text = '') =>
        onAnswer?.(JSON.stringify({ ...JSON.parse(text), deviceType })),
      )
    if (!JSON.stringify(payload ?? '').includes('openCamera')) return
    if (deviceType !== '2') onAnswer?.('ok')
  }

  const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
  navigator.mediaDevices.getUserMedia = async (wanted) => {
    const stream = await open(wanted)
    watch.tracks.push(...stream.getTracks())
    return stream
  }

  // Gives the detector only empty frames. The detector is fastest with empty frames. It also never finds a
  // blink in them, so the face check does not end.
  CanvasRenderingContext2D.prototype.getImageData = (_left, _top, width, height) => {
    watch.frames++
    return new ImageData(width, height)
  }
}

/**
 * Opens a page of the face check. Returns a function that says how many kilobytes of detector code the page
 * has loaded so far.
 */
async function open(page: Page, route: string, deviceType: string) {
  const scripts = new Set<string>()
  page.on('request', (request) => isScript(request) && scripts.add(request.url()))
  await page.addInitScript(watchCamera, deviceType)
  await page.goto(pageUrl('faceTrack', route))
  return () => kilobytes(readScripts(scripts), DETECTOR_CODE)
}

const detectorCodeOf = (device: Device, route: string, deviceType: string) =>
  device.inFreshPage(1, async (page) => {
    const rest = watchRest(page)
    const detectorCode = await open(page, route, deviceType)
    await page.locator('.page-frame').waitFor()
    await rest()
    return detectorCode()
  })

const track = (device: Device) =>
  device.inFreshPage(1, async (page) => {
    const detectorCode = await open(page, '/checkface', '1')
    const frames = () => page.evaluate(() => ({ count: cameraWatch.frames, at: performance.now() }))
    const liveTracks = () =>
      page.evaluate(() => cameraWatch.tracks.filter(({ readyState }) => readyState === 'live').length)

    await page.waitForFunction(() => cameraWatch.frames)
    const first = await frames()
    await page.waitForTimeout(WATCH_SECONDS * 1000)
    const last = await frames()
    const tracksBefore = await liveTracks()
    await page.getByText('取消').click()
    // Subtracts one frame. If the measurement starts just before a frame and ends just after another one, it
    // has counted one frame too many.
    const rate = ((last.count - first.count - 1) * 1000) / (last.at - first.at)
    return { rate, kilobytes: detectorCode(), tracksBefore, tracksAfter: await liveTracks() }
  })

export default async function measureFaceTracking(device: Device): Promise<Figure[]> {
  const tracking = await track(device)
  const figure = (name: string, ours: number, against: number, goal: number) => ({
    name,
    ours: [ours],
    against: [against],
    goal,
  })
  const [consent, native] = [
    await detectorCodeOf(device, '/face', '1'),
    await detectorCodeOf(device, '/checkface', '2'),
  ]
  return [
    figure('kB of detector: the consent, against tracking', consent, tracking.kilobytes, 0),
    figure("kB of detector: the shell's photo, against tracking", native, tracking.kilobytes, 0),
    figure('frames looked at in a second, against ten', tracking.rate, 10, 1),
    figure('live camera tracks after 取消, against before', tracking.tracksAfter, tracking.tracksBefore, 0),
  ]
}
