import type { WebView } from '../phone/shell/stack'
import { invoke } from '../phone/shell/webViews'
import { drawFace, POSE_COUNT } from './drawnFace'

const SIDE = 300
const FRAME_MS = 600

function frameOf(pose: number): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE })
  canvas.getContext('2d')!.putImageData(new ImageData(drawFace(SIDE, pose), SIDE), 0, 0)
  return canvas.toDataURL().replace(/^.*,/, '')
}

export const isCameraTest = (view: WebView) => /\/faceTrack\/index\.html#\/test\b/.test(view.url)

/**
 * Sends images of the simulated camera to the page on which users test their camera: a few PNG images in
 * Base64, one after the other.
 */
export function pushFrames(view: WebView, firstPose = 0): void {
  invoke(view, 'abc', { data: frameOf(firstPose) })
  if (firstPose < POSE_COUNT) setTimeout(() => pushFrames(view, firstPose + 1), FRAME_MS)
}
