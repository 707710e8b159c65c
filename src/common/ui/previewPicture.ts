import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style/index'
import { holdBackButton } from '../bridge/backButton'
import './previewPicture.css'

/**
 * Shows a picture, or an album from `startPosition` on, over the whole screen, until a tap or the phone's back
 * button. `closeable` adds a close mark.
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
