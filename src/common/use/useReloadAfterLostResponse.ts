/** The former names. They disappear when all features use the new ones. */
export { INDEXING_MS, useKeepUpToDate as useReloadAfterLostResponse } from './useKeepUpToDate'
