import type { Ref } from 'vue'

/**
 * Prevents a second error message when a memo cannot be shown. Returns the options for a request that loads a
 * part of the memo, such as its labels. `reading` is the request for the memo itself. If the memo is missing
 * or has failed to load, the user already sees the reason, so a failure of the part is not shown.
 */
export const memoPartOptions = (reading: () => Promise<unknown>, isMissing: Ref<boolean>) => ({
  isExpected: () =>
    reading().then(
      () => isMissing.value,
      () => true,
    ),
})
