import { toastFailure } from '@/common/ui/toast'

type FullScreen = (this: HTMLElement) => unknown
type OlderElement = HTMLElement &
  Partial<Record<'webkitRequestFullscreen' | 'mozRequestFullScreen' | 'msRequestFullscreen', FullScreen>>

export function showFullScreen(element: OlderElement): void {
  const { webkitRequestFullscreen, mozRequestFullScreen, msRequestFullscreen } = element
  const older = webkitRequestFullscreen ?? mozRequestFullScreen ?? msRequestFullscreen
  if ('requestFullscreen' in element) element.requestFullscreen().catch(() => toastFailure('无法全屏显示'))
  else older?.call(element)
}
