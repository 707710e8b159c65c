interface PictureLimits {
  maxWidth: number
  /** If omitted, only the width is limited. */
  maxHeight?: number
  /** The quality of the compressed picture, from 0 to 1. */
  quality: number
  /** If set, the picture is converted to this type. */
  mimeType?: 'image/jpeg'
}

/**
 * Reduces a picture to the given limits, and turns it upright if the camera has saved it rotated. The library
 * for this is only loaded when a picture is reduced.
 */
export async function shrinkPicture(file: File, limits: PictureLimits): Promise<File> {
  // An iPhone may have no memory left for another canvas. The library would then never respond.
  if (!document.createElement('canvas').getContext('2d')) throw new Error('The browser offers no canvas.')
  const { default: Compressor } = await import('compressorjs')
  const blob = await new Promise<Blob>(
    (success, error) => void new Compressor(file, { ...limits, success, error }),
  )
  return new File([blob], file.name, { type: blob.type })
}
