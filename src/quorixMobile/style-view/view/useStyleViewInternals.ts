import { useStyleView } from '../runtime/inject'
import type { InternalStyleView } from '../runtime/styleView'

/** Returns the page object with the additional members that only the components in this folder use. */
export const useStyleViewInternals = (): InternalStyleView => useStyleView() as InternalStyleView
