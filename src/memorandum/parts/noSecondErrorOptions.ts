import type { memoInfoApi } from '../api/memoInfoApi'

/**
 * Prevents a second error message if a memo is missing or could not be loaded. Pass the returned options to
 * the requests that load a part of this memo, such as its labels.
 * `memoRequest` returns the request for the memo itself.
 */
export const noSecondErrorOptions = (
  memoRequest: () => ReturnType<typeof memoInfoApi.getMemorandum>,
): { isExpected: () => Promise<boolean> } => ({
  isExpected: () =>
    memoRequest().then(
      ({ data }) => !data?.wqspMemorandumBaseInfo,
      () => true,
    ),
})
