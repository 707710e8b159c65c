import { ref } from 'vue'

const count = ref(0)

/**
 * Increases whenever the page may show an old state:
 * - The response to a change was lost.
 * - The server has rejected a change that was probably made before.
 * - The server has rejected a change, perhaps because a colleague has changed the record in the meantime.
 * - A request that follows a save has ended. It may have changed the record, for example its amount.
 *
 * Pages react to this with `useKeepUpToDate`.
 */
export const lostResponses = (): number => count.value

/**
 * Makes the open pages reload what they show. The HTTP client calls this function. Call it yourself in three cases:
 * - The user no longer waits for the response to a change, for example because they have closed the form.
 * - The server has rejected a change, and the reason may be that the page shows an old state.
 * - The server may have changed more than the page has asked for.
 */
export const reloadOpenPages = (): void => void count.value++

let missingResponses = 0

/** Returns how many requests of any kind have got no response from one of the platform's gateways so far. */
export const countMissingResponses = (): number => missingResponses

export const noteMissingResponse = (): void => void missingResponses++
