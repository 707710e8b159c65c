import { detectBlink } from './blink'
import type { Detector } from './detector'
import type { Viewfinder } from './viewfinder'

const FRAME_EVERY_MS = 100
/** The picture is taken this long after the blink, when the eyes are open again. */
const CAPTURE_DELAY_MS = 1500

interface Listener {
  onStatus: (text: string) => void
  /** Called once, when it is time to take the picture. */
  onReady: () => void
}

/**
 * Searches the camera image for a face, and then waits until the user blinks. Returns a function that stops
 * the search. After that function was called, no picture is taken, even if a blink was already detected.
 */
export function watchForBlink(
  viewfinder: Viewfinder,
  detect: Detector,
  { onStatus, onReady }: Listener,
): () => void {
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
    const verdict = detectBlink(eyes, lastDifference)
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
      // Skip a frame that cannot be read. The next one usually can.
    }
    // On a slow phone, searching one frame takes longer than the interval. After such a search, pause for as
    // long as the search has taken. Otherwise the page could not react to taps.
    const end = performance.now()
    restUntil = end + (end - start)
  }

  const ticker = setInterval(onTick, FRAME_EVERY_MS)
  return () => {
    clearInterval(ticker)
    clearTimeout(captureTimer)
  }
}
