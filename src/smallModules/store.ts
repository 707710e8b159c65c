import { defineStore } from 'pinia'
import { trustGatewaysOf } from '@/common/http/trustedGateways'
import { tabStorage } from '@/common/session/textStorage'
import { asText } from '@/common/text/asText'
import { parseHeight } from '@/common/theme/safeArea'
import type { AppInstallInfo, DeviceInfo, LoginInfo, NativeUserInfo } from '@/common/types/user'
import { storePersonalToken, storeToken } from './tokenStore'

export const USER_INFO_KEY = 'UserInfo'

/** What the shell returns about the app itself, even if nobody is signed in. */
type AppInfo = Pick<NativeUserInfo, 'appName' | 'loginAccount' | 'appInstallInfo'>

/** The only store of a small module. */
export const useModuleStore = defineStore('app', {
  state: () => ({
    token: '',
    personalToken: '',
    userInfo: undefined as LoginInfo | undefined,
    headHeight: 0,
    bottomHeight: 0,
    deviceId: '',
    deviceName: '',
    disable: '',
    appKey: '',
    deviceType: '',
    appInfo: undefined as AppInfo | undefined,
    /** The permissions of the user. The directive `v-permission` checks them. */
    permissionList: [] as string[],
  }),

  getters: {
    appName: ({ userInfo, appInfo }) => userInfo?.appName || appInfo?.appName || '',
    loginAccount: ({ userInfo, appInfo }) => userInfo?.loginAccount || appInfo?.loginAccount || '',
    appInstallInfo: ({ appInfo }): AppInstallInfo => appInfo?.appInstallInfo ?? {},
  },

  actions: {
    setToken(token?: string | null) {
      this.token = token ?? ''
      storeToken(this.token)
    },
    setPersonalToken(token?: string | null) {
      this.personalToken = token ?? ''
      storePersonalToken(this.personalToken)
    },
    /**
     * Stores the user's record. The gateways in the record will receive the user's token. So only pass a
     * record that comes from the shell or the registry.
     */
    setUserInfo(user: LoginInfo) {
      this.userInfo = user
      trustGatewaysOf(user)
      tabStorage.set(USER_INFO_KEY, JSON.stringify(user))
    },
    /** Stores the user's record and both of its tokens. */
    setSession(user: LoginInfo) {
      this.setUserInfo(user)
      this.setToken(user.token)
      this.setPersonalToken(user.personalToken)
    },
    /** Replaces the token of the current session. */
    renewToken(token: string) {
      this.userInfo = { ...this.userInfo, token }
      this.setToken(token)
    },
    setDeviceInfo(device: DeviceInfo) {
      this.headHeight = Math.max(0, parseHeight(device.headerHeight))
      this.bottomHeight = Math.max(0, parseHeight(device.bottomHeight))
      for (const field of ['deviceId', 'deviceName', 'disable', 'appKey', 'deviceType'] as const)
        this[field] = asText(device[field])
    },
    setAppInfo({ appName, loginAccount, appInstallInfo }: AppInfo) {
      this.appInfo = { appName, loginAccount, appInstallInfo }
    },
  },
})
