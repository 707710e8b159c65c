import { openWebPage } from '../../bridge/openPage'
import { VARovaru } from '../../bridge/VARovaru'

/**
 * Click handler for stored markup: opens a tapped link in the native app. The web view must not follow the
 * link itself. The new page would replace ours, and typed text would be lost. The new page could also use the
 * bridge to the native app, although anyone may have made this page.
 * Links that the native app cannot open do nothing. The click never reaches the elements around the link,
 * because these may open something, too.
 */
export function followLink(tap: MouseEvent): void {
  const link = (tap.target as Element).closest('a[href], area[href]')
  if (!link || tap.defaultPrevented) return
  tap.preventDefault()
  tap.stopPropagation()

  const href = link.getAttribute('href') ?? ''
  const [, scheme = '', target = ''] = /^(\w+):([^?]*)/.exec(href) ?? []
  if (/^https?$/i.test(scheme)) openWebPage(href)
  else if (scheme === 'tel') VARovaru.pushToNativePage({ type: '1', mobile: target })
  else if (scheme === 'mailto') VARovaru.pushToNativePage({ type: '27', number: target })
}
