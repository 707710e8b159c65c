import type { AppInstallInfo } from '@/common/types/user'
import { controls } from './controls'
import { storedRecord } from './stored'

export interface PhoneSettings {
  theme: string
  appKey: string
  deviceType: 'android' | 'ios'
  navTopPadding: number
  navBottomPadding: number
  appInstallInfo: AppInstallInfo
  /** Offline, the gateways are out of reach; pages still load, as they do from the app's assets. */
  isOnline: boolean
  /** A keyboard slides in while a field has the focus. */
  hasSoftKeyboard: boolean
  isLocationKnown: boolean
  /** The position comes only after a page has stopped waiting for it. */
  isLocationLate: boolean
  isCameraAllowed: boolean
  /** How many contacts the phone holds. With 0, pages may not read them. */
  contactCount: number
  /** Pages that the app can also show as one of its tabs draw a back button only when it says so. */
  showsBack: boolean
  /** The app store has a newer version than the installed one. */
  hasUpdate: boolean
}

export const settings = storedRecord<PhoneSettings>('settings', {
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

/** What pages learn of the settings through the user record. */
export function pageSettings() {
  const { theme, appKey, deviceType, navTopPadding, navBottomPadding, appInstallInfo } = settings.value
  const deviceCode = deviceType === 'ios' ? '2' : '1'
  return { theme, appKey, deviceType: deviceCode, navTopPadding, navBottomPadding, appInstallInfo }
}

export async function changeSettings(changes: Partial<PhoneSettings>) {
  if (changes.isOnline !== undefined) await controls.setOnline(changes.isOnline)
  settings.value = { ...settings.value, ...changes }
}
