// The two things that a `StepPage` loads: its form and its buttons.
import { toast } from '@/common/ui/toast'
import { readAndTrustRequiredDefinition } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { getCreateButtons } from '@/quorixMobile/foundation/api/businessButtonApi'
import { getFormJsonDataByMenuId } from '@/quorixMobile/foundation/api/menuMetaApi'
import { isPermittedInAddForm, NOT_PERMITTED } from '@/quorixMobile/foundation/types/button'
import { buttonsOf, saveOf, type StepSetting } from './stepSetting'

/** Loads the form of the menu, the values with which it starts, and the title of the page. */
export async function loadStepForm(setting: StepSetting) {
  const [{ data: meta }, loadedValues] = await Promise.all([
    getFormJsonDataByMenuId(setting.menuId),
    setting.loadValues?.(),
  ])
  const definition = readAndTrustRequiredDefinition(meta)
  const title = setting.usesFormNameAsTitle ? meta.formName : definition.list?.[0]?.name
  return { meta, definition, title, ...loadedValues }
}

/** Loads the buttons that the page shows. If the user may not save the form, says so before the user types anything. */
export async function loadStepButtons(setting: StepSetting) {
  const { data } = await getCreateButtons(setting.instantRoute, setting.menuId)
  const buttons = buttonsOf(setting, data ?? [])
  const maySave = buttons.some((button) => saveOf(setting, button) && isPermittedInAddForm(button))
  if (!maySave) toast(NOT_PERMITTED)
  return buttons
}
