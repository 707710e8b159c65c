import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style/index'
import { holdBackButton } from '../bridge/backButton'
import { ignoreSecondTap } from './ignoreSecondTap'
import './previewPicture.css'

/** Shows a picture over the whole screen, until a tap or the phone's back button. `closeable` adds a close mark. */
export function previewPicture(url: string, { closeable = false } = {}): void {
  // The second of two taps would close it again.
  ignoreSecondTap()
  const release = holdBackButton(() => preview?.close())
  const preview = showImagePreview({ images: [url], showIndex: false, closeable, onClose: release }) as
    { close(): void } | undefined
}
