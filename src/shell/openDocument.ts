import { VARovaru } from '@/common/bridge/VARovaru'
import type { NativeDocument } from '@/common/types/pages'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { toast } from '@/common/ui/toast'

/** Shows an agreement or the like in the shell's viewer. Its address is configured, and may not have come yet. */
export function openDocument(title: string, type: NativeDocument['type'], url: string | undefined): void {
  if (!url) return toast(`暂时无法打开${title}，请稍后重试`)
  ignoreSecondTap()
  VARovaru.pushToNativePage({ type: '18', params: { title, type, url } })
}
