import {
  groupButtonsByCategory,
  isButtonVisibleByExpression,
  isButtonVisibleByFlowState,
} from '@/quorixMobile/foundation/buttons/buttonRules'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessButton, DetailButtonSet } from '@/quorixMobile/foundation/types/button'
import type { PageConfig } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

export const SAVE = '1001'
const CANCEL = '1007'
const EDIT = '1002'
const OPEN_RECORD = '0000'
const WBS = ['1010', '1014']
const BUTTONS_IN_BAR = 3

/** Decides which buttons of a record are visible, and where they are displayed. */
export function placeVisibleButtons(
  set: DetailButtonSet,
  record: BusinessRecord,
  { formTitleConfig }: PageConfig,
  canEdit = true,
) {
  const values = storedValues(record)
  const visible = (set.buttonList ?? []).filter(
    (button) =>
      (canEdit || button.buttonId !== EDIT) &&
      isButtonVisibleByExpression(button, values) &&
      isButtonVisibleByFlowState(button, record),
  )
  const isInFormTitle = ({ buttonId }: BusinessButton) =>
    buttonId === EDIT && Boolean(formTitleConfig?.show && formTitleConfig.editBtn)
  const isWbs = ({ buttonId }: BusinessButton) => WBS.includes(buttonId)
  const inBar = visible.filter(
    (button) => !isInFormTitle(button) && !isWbs(button) && button.buttonId !== OPEN_RECORD,
  )
  return {
    /** The buttons in the bar below the record, by category. */
    groups: groupButtonsByCategory(inBar, BUTTONS_IN_BAR),
    formTitleButton: visible.find(isInFormTitle),
    existWBS: visible.some(isWbs),
    editButtons: (set.edit ?? []).filter(({ buttonId }) => buttonId === SAVE || buttonId === CANCEL),
  }
}
