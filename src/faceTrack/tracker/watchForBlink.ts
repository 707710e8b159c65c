import { judgeEyes } from './blink'
import type { Detector } from './detector'
import type { Viewfinder } from './viewfinder'

const FRAME_EVERY_MS = 100
/** Time to open the eyes again. */
const CAPTURE_DELAY_MS = 1500

interface Listener {
  onStatus: (text: string) => void
  /** Called once, when the picture is due. */
  onReady: () => void
}

/** One attempt: finds a face, then watches its eyes. Gives the function that ends it, pending capture included. */
export function watchForBlink(viewfinder: Viewfinder, detect: Detector, { onStatus, onReady }: Listener) {
  let look = lookForFace
  let lastDifference = 0
  let captureTimer: ReturnType<typeof setTimeout> | undefined
  let restUntil = 0

  function lookForFace() {
    onStatus('人脸录入中')
    const found = viewfinder.find(detect, ['face', 'eye'])
    if (!found.length) return
    viewfinder.outline(found.slice(-1), 'face')
    look = lookAtEyes
  }

  function lookAtEyes() {
    const eyes = viewfinder.find(detect, ['eye'])
    viewfinder.outline(eyes, 'eye')
    const verdict = judgeEyes(eyes, lastDifference)
    if (!verdict) return
    lastDifference = verdict.difference
    if (verdict.isBlink) captureTimer ??= setTimeout(onReady, CAPTURE_DELAY_MS)
    else onStatus('请眨眨眼')
  }

  function onTick() {
    const start = performance.now()
    if (start < restUntil) return
    try {
      look()
    } catch {
      // A frame that cannot be read is followed by one that can.
    }
    // On a slow phone one look outlasts the interval. Resting as long again leaves time for taps.
    const end = performance.now()
    restUntil = end + (end - start)
  }

  const ticker = setInterval(onTick, FRAME_EVERY_MS)
  return () => {
    clearInterval(ticker)
    clearTimeout(captureTimer)
  }
}
