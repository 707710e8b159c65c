import type { NativeDocument } from '@/common/types/pages'
import { toast } from '@/common/ui/toast'
import { openNativePage } from './nativeHelper'

/**
 * Shows a document, such as an agreement, in the shell's viewer. `url` is loaded from the configuration. If
 * it is still undefined, an error message is shown.
 */
export function openDocument(title: string, type: NativeDocument['type'], url: string | undefined): void {
  if (!url) return toast(`暂时无法打开${title}，请稍后重试`)
  openNativePage({ type: '18', params: { title, type, url } })
}
