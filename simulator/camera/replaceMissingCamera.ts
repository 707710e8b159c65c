import type { drawFace } from './drawnFace.ts'

/**
 * Gives a computer without a camera a simulated one, which films the drawn face. If the computer has a
 * camera, or if the user refuses access to it, nothing changes. The server inserts the text of this function
 * into the page, so the function must not use anything from outside its own body.
 */
export function replaceMissingCamera(draw: typeof drawFace): void {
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
