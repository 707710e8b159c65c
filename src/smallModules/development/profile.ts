import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'

/**
 * Who stands in when the shell names nobody: the JSON text in VITE_DEV_PROFILE. A release holds no trace of it,
 * or it would act as the developer.
 */
export const fallbackUserProfile = (): LoginInfo =>
  (import.meta.env.DEV && readJsonRecord<LoginInfo>(import.meta.env.VITE_DEV_PROFILE)) || {}
