import type { LocationQueryRaw } from 'vue-router'
import { readJsonRecord } from '@/common/json'
import { tabStorage } from '@/common/session/tabStorage'
import { settings } from '@/common/settings'
import type { LoginInfo } from '@/common/types/user'
import { useModuleStore } from '../store'
import { fallbackUserProfile } from './profile'

/** Fills the store without the shell. Answers the query of the route to open; nothing to stay on the page. */
export type DevSignIn = (
  tokenText: string,
) => Promise<LocationQueryRaw | undefined> | LocationQueryRaw | undefined

export function actAs(user: LoginInfo): void {
  const record = { ...user, registryGatewayUrl: settings.registryUrl }
  tabStorage.set('USERINFO', JSON.stringify(record))
  useModuleStore().setSession(record)
}

export const signInAsProfile: DevSignIn = () => {
  actAs(fallbackUserProfile())
  return {}
}

/** The token field holds the route's query as JSON text. */
export const signInAsProfileWithQuery: DevSignIn = (queryText) => {
  actAs(fallbackUserProfile())
  return readJsonRecord<LocationQueryRaw>(queryText)
}
