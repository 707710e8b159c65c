import type { AppInstallInfo } from '@/common/types/user'
import { controls } from './controls'
import { createStoredRef } from './stored'

export interface PhoneSettings {
  theme: string
  appKey: string
  deviceType: 'android' | 'ios'
  navTopPadding: number
  navBottomPadding: number
  appInstallInfo: AppInstallInfo
  /**
   * If false, the gateways cannot be reached. Pages still load, because the native app contains their files.
   */
  isOnline: boolean
  /** If true, a simulated keyboard opens while a text field has the focus. */
  hasSoftKeyboard: boolean
  isLocationKnown: boolean
  /** If true, the position arrives only after the page has stopped waiting for it. */
  isLocationLate: boolean
  isCameraAllowed: boolean
  /** The number of contacts on the phone. With 0, pages have no permission to read the contacts. */
  contactCount: number
  /** If false, pages that can also be a tab of the native app show no back button. */
  showsBack: boolean
  /** True if the app store has a newer version than the installed one. */
  hasUpdate: boolean
}

export const settings = createStoredRef<PhoneSettings>('settings', {
  theme: 'blue',
  appKey: 'RUF',
  deviceType: 'android',
  navTopPadding: 44,
  navBottomPadding: 20,
  appInstallInfo: { weChatFlag: true, enterpriseWeChatFlag: false, douyinFlag: false, dingdingFlag: false },
  isOnline: true,
  hasSoftKeyboard: false,
  isLocationKnown: true,
  isLocationLate: false,
  isCameraAllowed: true,
  contactCount: 20,
  showsBack: true,
  hasUpdate: false,
})

/** Returns the settings that pages can read in the user data. */
export function settingsForPages() {
  const { theme, appKey, deviceType, navTopPadding, navBottomPadding, appInstallInfo } = settings.value
  const deviceCode = deviceType === 'ios' ? '2' : '1'
  return { theme, appKey, deviceType: deviceCode, navTopPadding, navBottomPadding, appInstallInfo }
}

export async function changeSettings(changes: Partial<PhoneSettings>): Promise<void> {
  if (changes.isOnline !== undefined) await controls.setOnline(changes.isOnline)
  settings.value = { ...settings.value, ...changes }
}
