import { openWebPage } from '../../bridge/openPage'
import { VARovaru } from '../../bridge/VARovaru'

/**
 * Hands a tapped link to the shell. Followed in place, it would replace the page with all that was typed in it,
 * and a stranger's page would inherit the bridge. A link that the shell has no screen for does nothing. What lies around
 * the link, and may lead somewhere too, hears nothing of the tap.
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
