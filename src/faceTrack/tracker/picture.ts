const PNG = 'image/png'
const LIMIT_KB = 1024

function kilobytesOf(picture: string): number {
  const padding = picture.indexOf('=')
  const length = padding > 0 ? padding : picture.length
  return Math.floor((length - (length / 8) * 2) / 1024)
}

/**
 * Returns the picture as a PNG data URL, because the server accepts only PNG. If the picture is larger than 1
 * MB, it is encoded again with another quality. It may still be too large, because browsers may ignore the
 * quality of a PNG.
 */
export function toPngDataUrl(surface: Pick<HTMLCanvasElement, 'toDataURL'>): string {
  const picture = surface.toDataURL(PNG, 0.4)
  const kilobytes = kilobytesOf(picture)
  return kilobytes > LIMIT_KB ? surface.toDataURL(PNG, LIMIT_KB / kilobytes) : picture
}

/**
 * Returns the `src` for an image. A photo taken by the shell is Base64 text without the "data:" prefix, which
 * is added here.
 */
export const pictureSource = (picture: string): string =>
  picture.startsWith('data:') ? picture : `data:${PNG};base64,${picture}`
