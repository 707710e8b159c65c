import { nextTick } from 'vue'
import { launch } from './home/launch'
import { pressBack } from './shell/backButton'
import { calls } from './shell/callLog'
import { resetData, signedInUser, signInAndGoHome, signOut } from './shell/session'
import { changeSettings } from './shell/settings'
import { stack } from './shell/stack'
import { storage } from './shell/storage'
import { openPath } from './shell/webViews'

/**
 * Controls the phone from outside. The end-to-end tests use these functions. Developers can call them in the
 * browser's console, as `phoneRemote`.
 */
export const remote = {
  openPath,
  launch,
  pressBack,
  changeSettings,
  signInAs: signInAndGoHome,
  signOut,
  signedInUser,
  storage,
  resetData,
  calls: () => calls.value,

  /**
   * Returns the keys of all open web views, the lowest first. The key is part of the name of the web view's
   * frame. For each native screen, the list contains undefined.
   */
  async layers() {
    await nextTick()
    return stack.map((layer) => (layer.kind === 'web' ? layer.key : undefined))
  },
}

declare global {
  interface Window {
    phoneRemote: typeof remote
  }
}
