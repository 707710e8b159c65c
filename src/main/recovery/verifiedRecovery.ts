import { shallowRef } from 'vue'

/**
 * Whoever has this can set the account's password. It goes from the code screen to the password screen in memory,
 * never in an address; that is why the two share one web view.
 */
export const verifiedRecovery = shallowRef<{ userId: string; code: string }>()
