import { inject } from 'vue'
import type { StyleView } from './types'

/** Returns the page object (see `StyleView`) of the style page that contains the calling widget. */
export const useStyleView = (): StyleView => inject('Wqws') as StyleView

/**
 * Like `useStyleView`, but returns undefined outside a style page. Use this function in components that are
 * used both inside and outside style pages.
 */
export const useStyleViewIfAny = (): StyleView | undefined => inject<StyleView | undefined>('Wqws', undefined)
