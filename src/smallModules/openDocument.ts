import type { NativeDocument } from '@/common/types/pages'
import { toast } from '@/common/ui/toast'
import { openNativePage } from './nativeHelper'

/** Shows an agreement or the like in the shell's viewer. Its address is configured, and may not have come yet. */
export function openDocument(title: string, type: NativeDocument['type'], url: string | undefined): void {
  if (!url) return toast(`暂时无法打开${title}，请稍后重试`)
  openNativePage({ type: '18', params: { title, type, url } })
}
