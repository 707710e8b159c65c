import { formContextKey, type FormContext } from 'element-plus/es/components/form/index.mjs'
import { provide, reactive, toRef } from 'vue'
import type { FormConfig } from '../core/types'

const SIZES: Record<string, 'large' | 'small' | undefined> = { large: 'large', small: 'small', mini: 'small' }

/**
 * Returns the Element Plus size for the size in the form's definition. Older definitions may contain "mini",
 * which Element Plus does not know.
 */
export const elementPlusSize = (stored: unknown): 'default' | 'small' | 'large' =>
  SIZES[String(stored)] ?? 'default'

/**
 * Sets the size of all Element Plus controls below this component. While `isLocked` returns true, these
 * controls are disabled.
 * Only pass `isLocked` for content that cannot disable its own controls, such as administrators' templates.
 * Don't pass it for our own widgets: they disable their controls themselves, and keep some enabled, such as a
 * download button.
 */
export function provideControlSettings({ buttonSize }: FormConfig, isLocked = () => false): void {
  const settings = reactive({ size: elementPlusSize(buttonSize), disabled: toRef(isLocked) })
  provide(formContextKey, settings as unknown as FormContext)
}
