import type { LocationQueryRaw } from 'vue-router'
import { readJsonRecord } from '@/common/json'
import { tabStorage } from '@/common/session/textStorage'
import { settings } from '@/common/settings'
import type { LoginInfo } from '@/common/types/user'
import { useModuleStore } from '../store'
import { fallbackUserProfile } from './profile'

/**
 * Signs a developer in without the shell. Returns the query for the route that is opened next, or undefined
 * to stay on the sign-in page.
 */
export type DevSignIn = (
  tokenText: string,
) => Promise<LocationQueryRaw | undefined> | LocationQueryRaw | undefined

export function signInWithoutShell(user: LoginInfo): void {
  const record = { ...user, registryGatewayUrl: settings.registryUrl }
  // Nothing in this repository reads this key. Our code reads the user from `USER_INFO_KEY`, which `setSession`
  // writes.
  tabStorage.set('USERINFO', JSON.stringify(record))
  useModuleStore().setSession(record)
}

export const signInAsDevUser: DevSignIn = (): LocationQueryRaw => {
  signInWithoutShell(fallbackUserProfile())
  return {}
}

/**
 * Signs the developer in with the user from `VITE_DEV_PROFILE`. No token is needed. Instead, the token field
 * must contain the query parameters for the next page, as JSON, for example `{"type":"1"}`.
 */
export const signInWithNextQuery: DevSignIn = (nextQueryJson): LocationQueryRaw | undefined => {
  signInWithoutShell(fallbackUserProfile())
  return readJsonRecord<LocationQueryRaw>(nextQueryJson)
}
