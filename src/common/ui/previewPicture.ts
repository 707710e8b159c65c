import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style/index'
import { holdBackButton } from '../bridge/backButton'
import './previewPicture.css'

/**
 * Removes the back button handler of the open picture. `previewPicture` calls this before it replaces the picture,
 * because Vant never calls `onClose` of a replaced picture. Otherwise the phone's back button would stop working.
 */
let release = () => {}

/**
 * Shows a picture in full screen, or an album that starts with the picture at `startPosition`. A tap or the
 * phone's back button closes it. `closeable` adds a button that closes it.
 */
export function previewPicture(urls: string | string[], { closeable = false, startPosition = 0 } = {}): void {
  release()
  release = holdBackButton(() => preview?.close())
  const images = [urls].flat()
  const preview = showImagePreview({
    images,
    startPosition,
    showIndex: images.length > 1,
    closeable,
    onClose: () => release(),
  }) as { close(): void } | undefined
}
