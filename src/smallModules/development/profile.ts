import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'

/**
 * Returns the user for whom the page runs if the shell returns none: the JSON text in VITE_DEV_PROFILE. Only
 * used in development. If a release contained this profile, its users would act as the developer.
 */
export const fallbackUserProfile = (): LoginInfo =>
  (import.meta.env.DEV && readJsonRecord<LoginInfo>(import.meta.env.VITE_DEV_PROFILE)) || {}
