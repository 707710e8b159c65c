import { shallowRef } from 'vue'

/**
 * The id of a user who has forgotten the password, and the recovery code that the user has entered correctly.
 * Anybody who knows both can set a new password, so they are passed from the code screen to the password
 * screen in memory, never in an address. Therefore both screens must be in the same web view.
 */
export const verifiedRecovery = shallowRef<{ userId: string; code: string }>()
