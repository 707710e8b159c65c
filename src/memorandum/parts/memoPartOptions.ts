import type { Ref } from 'vue'

/**
 * Returns the options for a request that loads a part of a memo, such as its labels. `reading` is the request
 * for the memo itself. If the memo is missing or could not be loaded, the user has already seen an error
 * message. A failure of the part then shows no second message.
 */
export const memoPartOptions = (reading: () => Promise<unknown>, isMissing: Ref<boolean>) => ({
  isExpected: () =>
    reading().then(
      () => isMissing.value,
      () => true,
    ),
})
