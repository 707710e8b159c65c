// What differs between the pages that consist of one form and a few buttons (see `StepPage`).
import type { ResponseEnvelope } from '@/common/types/envelope'
import type { Form } from '@/quorixMobile/form-engine/runtime/formTypes'
import { ButtonId, type BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { FormMeta } from '@/quorixMobile/foundation/types/menu'
import type {
  BusinessSaveRequest,
  BusinessSaveResult,
  FieldValues,
} from '@/quorixMobile/foundation/types/record'

/** What a form starts with. */
export interface StepValues {
  values: FieldValues
  /** The display texts of the values. */
  texts?: FieldValues
  /** Set if the values belong to a stored record. */
  recordId?: string
}

/**
 * Adds the fields that only one page needs to the save request, and sends the request. `request` contains the
 * fields that are the same for all pages.
 */
export type StepSave = (
  request: BusinessSaveRequest,
  meta: FormMeta,
  form: Form,
) => Promise<ResponseEnvelope<BusinessSaveResult>>

export interface StepSetting {
  instantRoute: string
  menuId: string
  /** Loads the values with which the form starts. If omitted, the form starts with its default values. */
  loadValues?: () => Promise<StepValues>
  /**
   * The buttons that the page may show, with their labels. Buttons that the menu does not have are left out.
   * If omitted, the page shows all buttons of the menu that are in `saves`, with the names that the menu gives them.
   */
  shownButtons?: [buttonId: string, label: string][]
  /** The functions that save the form, by button id. */
  saves: Record<string, StepSave | undefined>
  /**
   * True if each save creates a record. Only then, the server checks the values first (see `passesCheckOrShowError`),
   * and gets the request that follows a save. A step of a task may save an existing record. The check could reject it
   * because its own name is already in use, and the other request could, for example, book the stock a second time.
   */
  createsRecord?: boolean
  /**
   * If set, the title of the page is the name of the form. Otherwise it is the name of the first block in the form. This
   * is usually the form's heading, which phones only show as the title of the page.
   */
  usesFormNameAsTitle?: boolean
  /** Returns true if the user has entered something outside the form, such as child records. */
  hasInputOutsideForm?: () => boolean
  leaveAfterSave: () => void
}

/** The buttons of the two pages that create a record outside the normal add form. */
export const CREATE_BUTTONS: StepSetting['shownButtons'] = [
  [ButtonId.save, '保存'],
  [ButtonId.flowPicture, '流程图'],
  [ButtonId.startFlow, '发起业务流'],
]

/** Returns the function with which a button saves the form. Returns undefined if the button saves nothing. */
export const saveOf = ({ saves }: StepSetting, { buttonId }: BusinessButton): StepSave | undefined =>
  // All these pages close after a save, so "save and close" does the same as "save".
  saves[buttonId === ButtonId.saveAndClose ? ButtonId.save : buttonId]

/** Returns the buttons that the page shows. `ofMenu` are all buttons that the menu has for new records. */
export function buttonsOf(setting: StepSetting, ofMenu: BusinessButton[]): BusinessButton[] {
  if (!setting.shownButtons) return ofMenu.filter((button) => saveOf(setting, button))
  const find = (id: string) => ofMenu.find(({ buttonId }) => buttonId === id)
  return setting.shownButtons.flatMap(([id, buttonName]) => {
    // A menu may only have "save and close".
    const button = find(id) ?? (id === ButtonId.save ? find(ButtonId.saveAndClose) : undefined)
    return button ? [{ ...button, buttonName }] : []
  })
}
