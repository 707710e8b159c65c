import { hideKeyboard, keyboardOwner } from './keyboard'
import { close } from './navigation'
import { signedInUser } from './session'
import { stack } from './stack'
import { post } from './webViews'

/**
 * Simulates the phone's back button. It closes the keyboard if that is open. Otherwise the page handles the
 * button, for example by closing a dialog or by going back. If the page has nothing to close, the page itself
 * is closed.
 */
export function pressBack(): void {
  const top = stack.at(-1)
  if (!top) return
  if (top.kind === 'native') return close(top)
  if (keyboardOwner.value) return hideKeyboard()
  const holder = top.backHandlers.at(-1)
  if (holder) holder()
  else if (top.canGoBack) post(top, { kind: 'goBack' })
  // On the sign-in page the button does nothing, because there is no other page below it.
  else if (signedInUser() || stack.length > 1) close(top)
}
