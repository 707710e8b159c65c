import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style/index'
import { holdBackButton } from '../bridge/backButton'
import './previewPicture.css'

/** Shows a picture over the whole screen, until a tap or the phone's back button. `closeable` adds a close mark. */
export function previewPicture(url: string, { closeable = false } = {}): void {
  const release = holdBackButton(() => preview?.close())
  const preview = showImagePreview({ images: [url], showIndex: false, closeable, onClose: release }) as
    { close(): void } | undefined
}
