type FullScreen = (this: HTMLElement) => unknown
type OlderElement = HTMLElement &
  Partial<Record<'webkitRequestFullscreen' | 'mozRequestFullScreen' | 'msRequestFullscreen', FullScreen>>

export function showFullScreen(element: OlderElement) {
  const { webkitRequestFullscreen, mozRequestFullScreen, msRequestFullscreen } = element
  const older = webkitRequestFullscreen ?? mozRequestFullScreen ?? msRequestFullscreen
  if ('requestFullscreen' in element) void element.requestFullscreen()
  else older?.call(element)
}
