// The privacy settings of alumni. Each alumnus can hide some fields of their record from other users.
import type { IdentityPrivacy, PrivacyColumn } from '@/quorixMobile/membership/api/nonStaffApi'

export const privacyColumns: PrivacyColumn[] = [
  { columnKey: 'input_phone', columnName: '手机' },
  { columnKey: 'input_city', columnName: '所在城市' },
  { columnKey: 'input_work', columnName: '从事行业' },
]

/**
 * If `visible` has this value, only friends can see the fields in `privacyColumns`. Even friends cannot see
 * the fields in `encryptedSet`.
 */
export const FRIENDS_ONLY = '1'

/** By identity id. `encryptedSet` lists the fields that nobody else sees. */
export const privacies: Record<string, IdentityPrivacy | undefined> = {
  'identity-zhaolei': { encryptedSet: ['input_phone'], visible: FRIENDS_ONLY },
  'identity-lujia': { encryptedSet: ['input_phone', 'input_work'], visible: '0' },
}
