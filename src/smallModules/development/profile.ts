import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'

/**
 * Returns the user from the JSON text in VITE_DEV_PROFILE. The page runs for this user if the shell returns
 * none. Only used in development. If a release contained this profile, its users would act as the developer.
 */
export const fallbackUserProfile = (): LoginInfo =>
  (import.meta.env.DEV && readJsonRecord<LoginInfo>(import.meta.env.VITE_DEV_PROFILE)) || {}
