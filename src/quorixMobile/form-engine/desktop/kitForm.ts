import { formContextKey, type FormContext } from 'element-plus/es/components/form/index.mjs'
import { provide, reactive, toRef } from 'vue'
import type { FormConfig } from '../core/types'

const SIZES: Record<string, 'large' | 'small' | undefined> = { large: 'large', small: 'small', mini: 'small' }

/** The size that the designer chose, in the kit's words: definitions also hold those of an older kit. */
export const kitSize = (stored: unknown) => SIZES[String(stored)] ?? 'default'

/**
 * Tells the kit's controls below their size, and whether they are locked. Our own widgets lock themselves, and
 * leave what only shows something, such as a download; content by others must be locked as a whole.
 */
export function provideKitForm({ buttonSize }: FormConfig, isLocked = () => false) {
  const kitForm = reactive({ size: kitSize(buttonSize), disabled: toRef(isLocked) })
  provide(formContextKey, kitForm as unknown as FormContext)
}
