import { watch, watchEffect } from 'vue'
import { applyTheme } from '@/common/theme/theme'
import { DEFAULT_IDENTITY } from '../../world/people'
import { pressBack } from './backButton'
import { controls } from './controls'
import { isOverlay, connectPageBelowOverlay } from './overlay'
import { receive } from './receive'
import { signedInUser, signInAndGoHome, signOut, endTemporarySignIn } from './session'
import { settingsForPages, settings } from './settings'
import { goHome, stack, webViews } from './stack'
import { createStoredRef } from './stored'
import { openPath, post, reload } from './webViews'

async function signInOnFirstUse() {
  const use = createStoredRef('use', { isFirst: true })
  if (use.value.isFirst) await signInAndGoHome(DEFAULT_IDENTITY)
  use.value = { isFirst: false }
}

function followSettings() {
  watchEffect(() => applyTheme(settings.value.theme))
  watch(
    () => settings.value.isOnline,
    (isOnline) => webViews().forEach((view) => post(view, { kind: 'network', isOnline })),
  )
  // Pages read these settings only once, while loading. So all open pages are reloaded.
  watch(
    () => JSON.stringify(settingsForPages()),
    () => webViews().forEach(reload),
  )
}

/** Opens the page that is named in the phone's own address, as "#/<module>/<route>". */
function followAddress() {
  const open = () => location.hash.startsWith('#/') && openPath(location.hash.slice(1))
  window.addEventListener('hashchange', () => {
    goHome()
    open()
  })
  open()
}

export async function startShell(): Promise<void> {
  await Promise.all([signInOnFirstUse(), controls.setOnline(settings.value.isOnline)])
  window.addEventListener('message', receive)
  window.addEventListener('keydown', (event) => event.key === 'Escape' && pressBack())
  followSettings()
  if (isOverlay) return connectPageBelowOverlay()

  // Removes the account if the app was closed during the registration. Normally, the page that has opened the
  // registration removes it, but this page is gone.
  if (signedInUser()?.isUnfinished) signOut()
  watch(
    () => stack.length > 0,
    (isInUse) => isInUse || endTemporarySignIn(),
    { immediate: true, flush: 'sync' },
  )
  followAddress()
  // Without a signed-in user there is no home screen, so the sign-in page is opened.
  watchEffect(() => !signedInUser() && stack.length === 0 && openPath('/main/'))
}
