import { computed } from 'vue'
import type { LoginInfo } from '@/common/types/user'
import { nativeUserHelper } from '../nativeHelper'
import { useModuleStore } from '../store'
import { userOfShell } from '../userOfShell'

const HEADER = 44
const BOTTOM_BAR = 49

/**
 * Provides the signed-in user, the device values, and styles that set the height of a screen's content. For
 * example, `content` is the full height without the header. A screen inside `ModulePage` does not need these
 * styles, so no page uses them at present.
 */
export function useUserAndDevice() {
  const store = useModuleStore()
  const heightWithout = (pixels: () => number) =>
    computed(() => ({ height: `calc(100% - ${store.headHeight + pixels()}px)` }))
  const user = computed<LoginInfo>(() => store.userInfo ?? {})

  /**
   * Loads the current user from the shell. If the shell returns no user, resolves with the user in the store.
   */
  async function successGetUserInfo(): Promise<LoginInfo> {
    const loginInfo = userOfShell(await nativeUserHelper.getLocalUserInfo())
    if (loginInfo) {
      store.setUserInfo(loginInfo)
      store.setToken(loginInfo.token)
    }
    return user.value
  }

  return {
    content: heightWithout(() => HEADER),
    content1: heightWithout(() => 64),
    contentSafeSpace: heightWithout(() => HEADER + 30),
    noHeaderBtmBarContent: heightWithout(() => HEADER + BOTTOM_BAR + store.bottomHeight),
    deviceInfo: computed(() => {
      const { headHeight, bottomHeight, deviceId, deviceName, appKey } = store
      return { headHeight, bottomHeight, deviceId, deviceName, appKey }
    }),
    user,
    successGetUserInfo,
  }
}
