import type { Ref } from 'vue'

/**
 * Returns the options for a request that loads a part of a memo, such as its labels. If the memo itself is
 * missing or could not be loaded, the user has already seen an error message. These options then prevent a
 * second message about the part.
 * `memoRequest` returns the request for the memo itself.
 */
export const noSecondErrorOptions = (
  memoRequest: () => Promise<unknown>,
  isMissing: Ref<boolean>,
): { isExpected: () => Promise<boolean> } => ({
  isExpected: () =>
    memoRequest().then(
      () => isMissing.value,
      () => true,
    ),
})
