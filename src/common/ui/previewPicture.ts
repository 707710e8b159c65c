import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style/index'
import { holdBackButton } from '../bridge/backButton'
import './previewPicture.css'

/**
 * Shows a picture in full screen, or an album that starts with the picture at `startPosition`. A tap or the
 * phone's back button closes it. `closeable` adds a button that closes it.
 */
export function previewPicture(urls: string | string[], { closeable = false, startPosition = 0 } = {}): void {
  const release = holdBackButton(() => preview?.close())
  const images = [urls].flat()
  const preview = showImagePreview({
    images,
    startPosition,
    showIndex: images.length > 1,
    closeable,
    onClose: release,
  }) as { close(): void } | undefined
}
