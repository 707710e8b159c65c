import { formContextKey, type FormContext } from 'element-plus/es/components/form/index.mjs'
import { provide, reactive, toRef } from 'vue'
import type { FormConfig } from '../core/types'

const SIZES: Record<string, 'large' | 'small' | undefined> = { large: 'large', small: 'small', mini: 'small' }

/**
 * Returns the Element Plus size for the size in the form's definition. Older definitions may contain "mini",
 * which Element Plus does not know.
 */
export const elementPlusSize = (stored: unknown) => SIZES[String(stored)] ?? 'default'

/**
 * Sets the size of all Element Plus controls below this component. While `isLocked` returns true, all these
 * controls are disabled.
 * Our own widgets do not need `isLocked`: they disable their controls themselves, because some must stay
 * enabled, such as a download button. Use it for other content, such as administrators' templates.
 */
export function provideControlSettings({ buttonSize }: FormConfig, isLocked = () => false) {
  const settings = reactive({ size: elementPlusSize(buttonSize), disabled: toRef(isLocked) })
  provide(formContextKey, settings as unknown as FormContext)
}
