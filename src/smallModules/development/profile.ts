import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'

/**
 * Returns the user who is signed in during development if the shell returns no user. This user is defined by
 * the JSON text in `VITE_DEV_PROFILE`.
 * In a release, returns an empty object. Otherwise users could be signed in as the developer.
 */
export const fallbackUserProfile = (): LoginInfo =>
  (import.meta.env.DEV && readJsonRecord<LoginInfo>(import.meta.env.VITE_DEV_PROFILE)) || {}
