import { INDEXING_MS } from '@/common/use/useKeepUpToDate'

/**
 * Returns a function that calls `reload` after a short delay. Use it for a list that is reloaded after the user has
 * edited or deleted one of its records, because the server needs a moment to list the change.
 */
export const reloadWhenIndexed = (reload: () => unknown) => () => void setTimeout(reload, INDEXING_MS)
