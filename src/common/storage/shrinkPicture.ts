interface PictureLimits {
  maxWidth: number
  /** Without it only the width counts. */
  maxHeight?: number
  /** How good it must look, from 0 to 1. */
  quality: number
  /** Redraws it as this type. */
  mimeType?: 'image/jpeg'
}

/** The picture within its limits, turned as the camera meant it. Its library comes with the first one. */
export async function shrinkPicture(file: File, limits: PictureLimits): Promise<File> {
  const { default: Compressor } = await import('compressorjs')
  const blob = await new Promise<Blob>(
    (success, error) => void new Compressor(file, { ...limits, success, error }),
  )
  return new File([blob], file.name, { type: blob.type })
}
