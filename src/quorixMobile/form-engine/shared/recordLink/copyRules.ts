import type { Field } from '../../runtime/types'
import type { BusinessInputValue, RecordLinkOptions } from './types'

/** Says that a value of the linked record is copied into a field of this form. */
export interface CopyRule {
  /** The field of the linked record. */
  source: string
  /** The field that gets the value: in the same form or table row as the link, or a table of the main form. */
  target: string
  /** The type of the field `target`. */
  type?: string
  isTable: boolean
  /** Only for tables: says which rows of the linked record are copied, and into which columns. */
  relation?: object
}

/**
 * Returns the rules that the administrator has defined for this link. Each menu can have its own rules. If the menu of the
 * linked record has none, the rules of the first menu are used.
 */
export function copyRulesFor({ widget }: Field, { menuId = '' }: BusinessInputValue): CopyRule[] {
  const { dynamicData } = widget.options as RecordLinkOptions
  const byMenu = Array.isArray(dynamicData) ? { [menuId]: dynamicData } : (dynamicData ?? {})
  const own = byMenu[menuId]
  const rules = own?.length ? own : (Object.values(byMenu)[0] ?? [])
  return rules.flatMap(({ dynamicData: from, formData: to, relationData: relation }) => {
    if (!to?.value) return []
    const { value: target, type } = to
    return { source: from?.value ?? '', target, type, isTable: type === 'innerbusiness', relation }
  })
}
