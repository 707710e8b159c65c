import { defineStore } from 'pinia'
import { trustGatewaysOf } from '@/common/http/trustedGateways'
import { tabStorage } from '@/common/session/tabStorage'
import { asText } from '@/common/text/asText'
import { toPixels } from '@/common/theme/safeArea'
import type { AppInstallInfo, DeviceInfo, LoginInfo, NativeUserInfo } from '@/common/types/user'
import { storePersonalToken, storeToken } from './tokenStore'

export const USER_INFO_KEY = 'UserInfo'

/** What the shell says of the app itself, also while nobody is signed in. */
type AppInfo = Pick<NativeUserInfo, 'appName' | 'loginAccount' | 'appInstallInfo'>

/** The one state container of a small module's page. */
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
    /** What `v-permission` lets the user see. */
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
    /** Only for a record from the shell or the registry: the gateways that it names will receive the token. */
    setUserInfo(user: LoginInfo) {
      this.userInfo = user
      trustGatewaysOf(user)
      tabStorage.set(USER_INFO_KEY, JSON.stringify(user))
    },
    /** The record and both of its tokens. */
    setSession(user: LoginInfo) {
      this.setUserInfo(user)
      this.setToken(user.token)
      this.setPersonalToken(user.personalToken)
    },
    /** The session goes on with another token. */
    renewToken(token: string) {
      this.userInfo = { ...this.userInfo, token }
      this.setToken(token)
    },
    setDeviceInfo(device: DeviceInfo) {
      this.headHeight = Math.max(0, toPixels(device.headerHeight))
      this.bottomHeight = Math.max(0, toPixels(device.bottomHeight))
      for (const field of ['deviceId', 'deviceName', 'disable', 'appKey', 'deviceType'] as const)
        this[field] = asText(device[field])
    },
    setAppInfo({ appName, loginAccount, appInstallInfo }: AppInfo) {
      this.appInfo = { appName, loginAccount, appInstallInfo }
    },
  },
})
