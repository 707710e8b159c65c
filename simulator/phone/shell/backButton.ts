import { hideKeyboard, keyboardOwner } from './keyboard'
import { close } from './navigation'
import { signedInUser } from './session'
import { stack } from './stack'
import { post } from './webViews'

/** The hardware back button: the keyboard first, then what the page holds open, then the page. */
export function pressBack() {
  const top = stack.at(-1)
  if (!top) return
  if (top.kind === 'native') return close(top)
  if (keyboardOwner.value) return hideKeyboard()
  const holder = top.backHandlers.at(-1)
  if (holder) holder()
  else if (top.canGoBack) post(top, { kind: 'goBack' })
  // Below the sign-in page there is nothing to go back to.
  else if (signedInUser() || stack.length > 1) close(top)
}
