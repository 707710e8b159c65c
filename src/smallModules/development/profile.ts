import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'

/**
 * Returns the user from the JSON text in VITE_DEV_PROFILE. If the shell returns no user, the page uses this
 * one. This only works in development. A release must not contain this profile, because its users would then
 * be signed in as the developer.
 */
export const fallbackUserProfile = (): LoginInfo =>
  (import.meta.env.DEV && readJsonRecord<LoginInfo>(import.meta.env.VITE_DEV_PROFILE)) || {}
