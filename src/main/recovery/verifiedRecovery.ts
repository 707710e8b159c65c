import { shallowRef } from 'vue'

/**
 * The user id and the code of an account whose recovery code was correct. Whoever knows them can set a new
 * password, so they are passed from the code screen to the password screen in memory, never in an address.
 * Therefore both screens must be in the same web view.
 */
export const verifiedRecovery = shallowRef<{ userId: string; code: string }>()
