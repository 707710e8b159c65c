import { nextTick } from 'vue'
import { launch } from './home/launch'
import { pressBack } from './shell/backButton'
import { calls } from './shell/callLog'
import { resetData, signedInUser, signInAs, signOut } from './shell/session'
import { changeSettings } from './shell/settings'
import { stack } from './shell/stack'
import { storage } from './shell/storage'
import { openPath } from './shell/webViews'

/** Works the phone from outside: for journeys, and from the browser's console as `phoneRemote`. */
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

  /** What is open, bottom first: the key in a web view's frame name, nothing for a native screen. */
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
