import type { Ref } from 'vue'

/**
 * Options for a request that loads a part of a memo, such as its labels. `reading` is the request for the
 * memo itself. If the memo cannot be shown, the user already sees the reason, so a failure of the part shows
 * no second error.
 */
export const memoPartOptions = (reading: () => Promise<unknown>, isMissing: Ref<boolean>) => ({
  isExpected: () =>
    reading().then(
      () => isMissing.value,
      () => true,
    ),
})
