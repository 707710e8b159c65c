import { nextTick } from 'vue'
import { launch } from './home/launch'
import { pressBack } from './shell/backButton'
import { calls } from './shell/callLog'
import { resetData, signedInUser, signInAs, signOut } from './shell/session'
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
  signInAs,
  signOut,
  signedInUser,
  storage,
  resetData,
  calls: () => calls.value,

  /**
   * Returns a list of the open web views and native screens, the lowest first. For a web view, the list
   * contains its key, which is part of its frame's name. For a native screen, it contains undefined.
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
