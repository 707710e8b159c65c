import { useStyleView } from '../runtime/inject'
import type { LiveStyleView } from '../runtime/styleView'

/** For the view's own containers and items. */
export const useLiveView = () => useStyleView() as LiveStyleView
