import { ref } from 'vue'

const count = ref(0)

/**
 * Increases whenever the page may show an old state: the response to a change was lost, or the server has
 * refused a change that was probably made before, or that a colleague's change no longer allows. Pages react to
 * this with `useReloadAfterLostResponse`.
 */
export const lostResponses = (): number => count.value

/**
 * Makes the page reload what it shows. The HTTP client calls this function. Call it yourself if the user no
 * longer waits for the response to a change, for example because they have closed the form.
 */
export const noteLostResponse = (): void => void count.value++
