import { useStyleView } from '../runtime/inject'
import type { LiveStyleView } from '../runtime/styleView'

/** Returns the page object with the additional members that only the components in this folder use. */
export const useLiveView = () => useStyleView() as LiveStyleView
