import { shallowRef } from 'vue'

/**
 * The id of a user who has forgotten the password, and the recovery code that the user has entered correctly.
 * Anybody who knows both can set a new password. So they must not be in a URL: the code screen passes them to
 * the password screen in memory. This only works if both screens are in the same web view.
 */
export const verifiedRecovery = shallowRef<{ userId: string; code: string }>()
