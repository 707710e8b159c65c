const PNG = 'image/png'
const LIMIT_KB = 1024

function kilobytesOf(picture: string): number {
  const padding = picture.indexOf('=')
  const length = padding > 0 ? padding : picture.length
  return Math.floor((length - (length / 8) * 2) / 1024)
}

/** The server takes only PNG, so a large picture stays one: the lower quality is no more than a hint. */
export function encodePicture(surface: Pick<HTMLCanvasElement, 'toDataURL'>): string {
  const picture = surface.toDataURL(PNG, 0.4)
  const kilobytes = kilobytesOf(picture)
  return kilobytes > LIMIT_KB ? surface.toDataURL(PNG, LIMIT_KB / kilobytes) : picture
}

/** The shell's photo is bare Base64. */
export const pictureSource = (picture: string) =>
  picture.startsWith('data:') ? picture : `data:${PNG};base64,${picture}`
