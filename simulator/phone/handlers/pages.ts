import type { BackResult } from '@/common/types/pages'
import { close, goHome, refreshTopPage } from '../shell/navigation'
import { signOut, storeUser } from '../shell/session'
import { openWebView } from '../shell/webViews'
import { addressOfJump, addressOfNextPage } from './addresses'
import type { CustomKeyHandlers, Handlers } from './types'

const onReturn = (handOver: (result: BackResult) => void) => (result?: unknown) => {
  handOver(result ?? {})
  refreshTopPage()
}

export const pageHandlers = {
  gonextcontain(request, answer) {
    const address = addressOfNextPage(request)
    if (address) openWebView(address, request, onReturn(answer))
  },
  back: (result, _, view) => (result?.toRoot ? goHome() : close(view, result)),
} satisfies Partial<Handlers>

export const pageKeys = {
  nativeJump(request, answer) {
    const handOverData = onReturn(({ data }) => answer(data))
    openWebView(addressOfJump(request), {}, handOverData)
  },
  backManager({ optType }, answer, view) {
    if (optType === 'add') view.backHandlers.push(answer)
    else view.backHandlers.pop()
  },
  goRootEnter({ item }) {
    if (item) storeUser(item)
    goHome()
  },
  goLoginPage: signOut,
  logOut: signOut,
} satisfies Partial<CustomKeyHandlers>
