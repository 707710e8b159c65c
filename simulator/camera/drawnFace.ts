/**
 * Draws a face for the simulated camera, and returns the RGBA pixels of a square image. The drawing is
 * simple, but the real face detector recognises it. In every second pose, one eye is narrower, which looks
 * like a blink.
 *
 * The face gets a little larger after every two poses, because the detector does not recognise a blink at
 * every size.
 *
 * The server inserts the text of this function into the page, so the function must not use anything from
 * outside its own body.
 */
export function drawFace(side: number, pose: number): Uint8ClampedArray<ArrayBuffer> {
  /**
   * One blurred ellipse. Its centre and its radii are fractions of the image's width. `blur` is the fraction
   * of the radius that is blurred.
   */
  type Ellipse = [x: number, y: number, width: number, height: number, color: number, blur: number]

  const eye = (x: number, size: number): Ellipse[] => [
    [x, 0.43, 0.085 * size, 0.05 * size, 0xbe9178, 0.6],
    [x, 0.43 - 0.075 * size, 0.075 * size, 0.014 * size, 0x463228, 0.7],
    [x, 0.425, 0.062 * size, 0.03 * size, 0x3c2823, 0.4],
    [x, 0.433, 0.054 * size, 0.022 * size, 0xf0ebe6, 0.4],
    [x, 0.43, 0.025 * size, 0.026 * size, 0x231914, 0.3],
  ]
  const ellipses: Ellipse[] = [
    [0.5, 0.5, 1, 1, 0xcdd7e1, 0.01], // wall
    [0.5, 1.08, 0.48, 0.22, 0x3c5fa0, 0.05], // shoulders
    [0.5, 0.82, 0.12, 0.14, 0xcda087, 0.1], // neck
    [0.5, 0.4, 0.35, 0.36, 0x322622, 0.06], // hair
    [0.5, 0.51, 0.295, 0.35, 0xecc4a8, 0.06], // face
    ...eye(0.365, 1.3),
    ...eye(0.635, pose % 2 ? 0.8 : 1.3),
    [0.5, 0.6, 0.055, 0.02, 0xaf7d69, 0.9], // nose
    [0.5, 0.71, 0.095, 0.022, 0xaa5555, 0.6], // mouth
  ]
  const zoom = [0.98, 1, 1.02, 1.04][Math.floor(pose / 2) % 4]!
  const pixels = new Uint8ClampedArray(side * side * 4).fill(255)

  function paint([x, y, width, height, color, blur]: Ellipse) {
    for (let row = 0; row < side; row++) {
      const down = (row / side / zoom - y) / height
      if (Math.abs(down) > 1 + blur) continue
      for (let column = 0; column < side; column++) {
        const across = (column / side / zoom - x) / width
        const cover = Math.min(1, (1 - Math.sqrt(across ** 2 + down ** 2)) / blur + 0.5)
        for (let channel = 0; cover > 0 && channel < 3; channel++) {
          const at = (row * side + column) * 4 + channel
          const value = (color >> (16 - 8 * channel)) & 255
          pixels[at] = value * cover + pixels[at]! * (1 - cover)
        }
      }
    }
  }

  ellipses.forEach(paint)
  return pixels
}

/** The number of different poses. After the last one, the poses repeat. */
export const POSE_COUNT = 8
