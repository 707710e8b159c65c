import { openWebPage } from '../../bridge/openPage'
import { VARovaru } from '../../bridge/VARovaru'

/**
 * Click handler for stored markup: opens a tapped link in the native app. If the browser followed the link
 * itself, the new page would replace ours, and everything typed in our page would be lost. The new page would
 * also have access to the bridge, and anyone may have made it.
 * If the native app has no screen for a link, nothing happens. The click does not reach the elements around
 * the link, because these may open something, too.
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
