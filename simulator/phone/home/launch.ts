import { signInAs } from '../shell/session'
import { openPath } from '../shell/webViews'
import type { LauncherEntry } from './launcher'

/** What a tap on an entry of the home screen does. */
export async function launch({ name, path, params, hasNativeBar, signedInAs }: LauncherEntry) {
  if (signedInAs) await signInAs(signedInAs)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params })
}
