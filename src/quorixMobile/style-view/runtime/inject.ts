import { inject } from 'vue'
import type { StyleView } from './types'

/** The page around a widget. */
export const useStyleView = () => inject('Wqws') as StyleView

/** For the few pieces that are also drawn outside any style page. */
export const useStyleViewIfAny = () => inject<StyleView | undefined>('Wqws', undefined)
