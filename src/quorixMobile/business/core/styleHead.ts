// A menu may have a style page drawn in place of a record's head. That page then says what stays of the detail.
import type { MenuStyle } from '@/quorixMobile/foundation/api/styleApi'

export interface KeptParts {
  form: boolean
  button: boolean
  relation: boolean
}

export const ALL_PARTS: KeptParts = { form: true, button: true, relation: true }

/** Throws on a text that cannot be read: guessing could show what the designer hid. */
export function keptParts(head?: MenuStyle | null): KeptParts {
  if (!head?.styleStr) return ALL_PARTS
  const entries = (JSON.parse(head.configJson || '[]') as { titleKey?: string }[] | null) ?? []
  const showTabKeys = entries.map(({ titleKey }) => titleKey)
  const keeps = (part: keyof KeptParts) => showTabKeys.includes(part)
  return { form: keeps('form'), button: keeps('button'), relation: keeps('relation') }
}

/** A head that stands for the form gives way to it during an edit. */
export const isHeadReplaced = (kept: KeptParts, isEditing: boolean) => !kept.form && isEditing

export const isFormShown = (kept: KeptParts, isEditing: boolean, tabHasForm = false) =>
  kept.form ? tabHasForm : isEditing && kept.button
