import { inject } from 'vue'
import type { StyleView } from './types'

/** Returns the page object of the style page that contains the calling widget. */
export const useStyleView = () => inject('Wqws') as StyleView

/**
 * Like `useStyleView`, but returns undefined outside a style page. Some components are used in both places.
 */
export const useStyleViewIfAny = () => inject<StyleView | undefined>('Wqws', undefined)
