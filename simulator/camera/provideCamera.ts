import type { drawFace } from './drawnFace.ts'

/**
 * Gives a computer without a camera one that films the drawn face. A camera that is there, or is refused, is left
 * alone. The server writes this function's text into the page, so it may use nothing from outside its own body.
 */
export function provideCamera(draw: typeof drawFace) {
  const SIDE = 500
  const POSE_MS = 700
  const devices = navigator.mediaDevices as MediaDevices | undefined
  if (!devices) return
  const openRealCamera = devices.getUserMedia.bind(devices)

  function filmDrawnFace(): MediaStream {
    const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE })
    const pen = canvas.getContext('2d')!
    const stream = canvas.captureStream()
    function show(pose: number) {
      if (!stream.active) return
      pen.putImageData(new ImageData(draw(SIDE, pose), SIDE), 0, 0)
      setTimeout(show, POSE_MS, pose + 1)
    }
    show(0)
    return stream
  }

  devices.getUserMedia = (wanted) =>
    openRealCamera(wanted).catch((error: Error) => {
      if (error.name === 'NotFoundError' && wanted?.video) return filmDrawnFace()
      throw error
    })
}
