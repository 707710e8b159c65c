import { watch, watchEffect } from 'vue'
import { applyTheme } from '@/common/theme/theme'
import { DEFAULT_IDENTITY } from '../../data/people'
import { controls } from './controls'
import { goHome, pressBack } from './navigation'
import { isOverlay, serveCarryingTab } from './overlay'
import { receive } from './receive'
import { signedInUser, signInAs } from './session'
import { settings } from './settings'
import { stack, webViews } from './stack'
import { storedRecord } from './stored'
import { openPath, post } from './webViews'

async function signInOnFirstUse() {
  const phone = storedRecord('phone', { isNew: true })
  if (phone.value.isNew) await signInAs(DEFAULT_IDENTITY)
  phone.value = { isNew: false }
}

function followSettings() {
  watchEffect(() => applyTheme(settings.value.theme))
  watch(
    () => settings.value.isOnline,
    (isOnline) => webViews().forEach((view) => post(view, { kind: 'network', isOnline })),
  )
  // A page reads these once, when it loads.
  watch(
    () => JSON.stringify({ ...settings.value, isOnline: 0, hasSoftKeyboard: 0, isLocationKnown: 0 }),
    () => webViews().forEach((view) => (view.key = crypto.randomUUID())),
  )
}

/** "#/<module>/<route>" in the phone's address opens that page. */
function followAddress() {
  const open = () => location.hash.startsWith('#/') && openPath(location.hash.slice(1))
  window.addEventListener('hashchange', () => {
    goHome()
    open()
  })
  open()
}

export async function startShell() {
  await Promise.all([signInOnFirstUse(), controls.setOnline(settings.value.isOnline)])
  window.addEventListener('message', receive)
  window.addEventListener('keydown', (event) => event.key === 'Escape' && pressBack())
  followSettings()
  if (isOverlay) return serveCarryingTab()

  followAddress()
  // Signed out, there is no home: what lies at the bottom is the sign-in page.
  watchEffect(() => !signedInUser() && stack.length === 0 && openPath('/main/'))
}
