import { writeFileSync } from 'node:fs'
import { drawFace, POSE_COUNT } from './drawnFace.ts'

const SIDE = 500
const POSES_A_SECOND = 2

/**
 * Converts an RGB image to one part of a video frame: the brightness, or one of the two colour values.
 * `weights` contains the factors for red, green and blue. If `step` is 2, only every second pixel of every
 * second row is used.
 */
function plane(pixels: Uint8ClampedArray, step: number, base: number, weights: number[]): Uint8Array {
  const side = SIDE / step
  return Uint8Array.from({ length: side * side }, (_, index) => {
    const at = (Math.floor(index / side) * SIDE + (index % side)) * step * 4
    return Math.round(weights.reduce((sum, weight, channel) => sum + weight * pixels[at + channel]!, base))
  })
}

function frame(pose: number): Uint8Array[] {
  const pixels = drawFace(SIDE, pose)
  return [
    Buffer.from('FRAME\n'),
    plane(pixels, 1, 16, [0.257, 0.504, 0.098]),
    plane(pixels, 2, 128, [-0.148, -0.291, 0.439]),
    plane(pixels, 2, 128, [0.439, -0.368, -0.071]),
  ]
}

/**
 * Writes a film of the blinking face in the .y4m format. Chromium uses it as the camera image, in a loop, if
 * it is started with `--use-file-for-fake-video-capture`.
 */
export function writeFaceFilm(path: string): void {
  const header = Buffer.from(`YUV4MPEG2 W${SIDE} H${SIDE} F${POSES_A_SECOND}:1 Ip A1:1 C420jpeg\n`)
  const frames = Array.from({ length: POSE_COUNT }, (_, pose) => frame(pose))
  writeFileSync(path, Buffer.concat([header, ...frames.flat()]))
}
