import type { Detector, Feature, Rectangle } from './detector'
import { toPngDataUrl } from './picture'

/**
 * Side of the square frames that the face detector searches, in pixels. It is the same on every screen,
 * because a larger frame takes longer to search.
 */
const FRAME_SIDE = 266

const OUTLINE_COLORS = { face: '#42e365', eye: '#007aff' }

/**
 * Returns the side of the square camera view in pixels, in proportion to the width of the web view. On
 * Android the web view may still have no width when the page starts. Then the width of the screen is used.
 */
export const viewSide = (): number => 266 * ((innerWidth || screen.width) / 375)

/**
 * Connects the video element with the canvas on top of it. `side` is the width and height of both elements,
 * in pixels. All rectangles use the same pixels.
 */
export function createViewfinder(video: HTMLVideoElement, surface: HTMLCanvasElement, side: number) {
  const pen = surface.getContext('2d')!
  const frameCanvas = Object.assign(document.createElement('canvas'), {
    width: FRAME_SIDE,
    height: FRAME_SIDE,
  })
  const framePen = frameCanvas.getContext('2d', { willReadFrequently: true })!

  /**
   * Draws the middle square of the camera image. Most cameras deliver an image that is not square, although
   * the page has requested a square one. The video element shows the same middle square.
   */
  function drawFrame(target: CanvasRenderingContext2D, targetSide: number) {
    const { videoWidth, videoHeight } = video
    const crop = Math.min(videoWidth, videoHeight)
    const [left, top] = [(videoWidth - crop) / 2, (videoHeight - crop) / 2]
    target.drawImage(video, left, top, crop, crop, 0, 0, targetSide, targetSide)
  }

  function inView({ x, y, width, height }: Rectangle): Rectangle {
    const scale = side / FRAME_SIDE
    return { x: x * scale, y: y * scale, width: width * scale, height: height * scale }
  }

  const clear = () => pen.clearRect(0, 0, side, side)

  return {
    clear,

    find(detect: Detector, features: Feature[]): Rectangle[] {
      if (!video.videoWidth) return []
      drawFrame(framePen, FRAME_SIDE)
      const frame = framePen.getImageData(0, 0, FRAME_SIDE, FRAME_SIDE)
      return features.flatMap((feature) => detect(frame, feature)).map(inView)
    },

    outline(rectangles: Rectangle[], feature: Feature) {
      clear()
      pen.lineWidth = 2
      pen.strokeStyle = OUTLINE_COLORS[feature]
      for (const { x, y, width, height } of rectangles) pen.strokeRect(x, y, width, height)
    },

    /**
     * Returns the current frame as a picture. The frame is also drawn on the canvas, where it stays visible
     * after the camera is turned off.
     */
    capture(): string {
      clear()
      drawFrame(pen, side)
      return toPngDataUrl(surface)
    },
  }
}

export type Viewfinder = ReturnType<typeof createViewfinder>
