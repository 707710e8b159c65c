import { shallowRef, type Ref } from 'vue'
import { toast, toastSuccess } from '@/common/ui/toast'
import { wasSavedOrShowError } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { saveBusiness, startApprovalFlow, startFlow } from '@/quorixMobile/foundation/api/businessApi'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import { buttonCommand, ButtonId, type BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessSaveResult, ChildRecordRow, FormInput } from '@/quorixMobile/foundation/types/record'
import { nextStepAfterSave, saveOperationOf } from '../core/afterSave'
import type { AddProps, AddTab } from './addProps'
import { passesCheckOrShowError, sendRequestAfterSave } from './createButtonRequests'
import { showFlowPictureOfMenu } from './showFlowPictureOfMenu'
import type { AddMenu } from './useAddLoad'
import { useReloadAfterUnknownSave } from './useReloadAfterUnknownSave'
import { useSaveButtonState } from './useSaveButtonState'

export type NewRecord = FormInput & { childrenList: ChildRecordRow[] }

export interface NewRecordFields {
  /** Returns what the user has entered. If something is invalid, shows the error and returns undefined. */
  read: () => Promise<NewRecord | undefined>
  /** Returns true if the user has changed something. */
  isTouched: () => boolean | undefined
}

const OPERATIONS = {
  save: { send: saveBusiness, successText: '保存成功' },
  startFlow: { send: startFlow, successText: '发起成功' },
  startApproval: { send: startApprovalFlow, successText: '发起成功' },
}

/** Runs the actions of the buttons below the form for a new record. If an action fails, the form keeps the user's input. */
export function useCreateActions(
  props: AddProps,
  tab: Ref<AddTab>,
  fields: Readonly<Ref<NewRecordFields | null>>,
) {
  const { inputState, isSavingOrSaved, isSaving, hasUnsavedInput, hasLeft, startIfEditing } =
    useSaveButtonState(() => fields.value?.isTouched())
  useReloadAfterUnknownSave(isSaving)
  /** After some saves, the detail of the new record replaces the form. Then these are the properties of the detail. */
  const detail = shallowRef<{ businessId: string; applyStatus: boolean }>()
  const openList = reloadWhenIndexed(() => (tab.value = 'list'))

  /** Shows that the record was saved, and then what the user needs next. */
  function continueAfterSave(button: BusinessButton, answer: BusinessSaveResult, successText: string) {
    const nextStep = nextStepAfterSave(button, props)
    // This button only saves the record. The detail of the new record then applies for the approval.
    const applyStatus = button.buttonId === ButtonId.saveAndApplyForApproval
    if (applyStatus && nextStep !== 'openDetail') toast('已保存，请打开该记录申请审批', 3000)
    else toastSuccess(successText)

    // `handleFormSaveAfter` is always called. If the next step is "decidedByHost", it also closes the form or opens a list.
    props.handleFormSaveAfter?.(answer)
    if (nextStep === 'openDetail') detail.value = { businessId: answer.id, applyStatus }
    if (nextStep === 'openList') openList()
    if (nextStep === 'close' && !hasLeft.value) props.cancel?.({ refresh: '1' })
  }

  async function carryOut(button: BusinessButton, menu: AddMenu) {
    const operation = saveOperationOf(button)
    // Only the button 流程图 has no operation, because it saves nothing.
    if (!operation) return showFlowPictureOfMenu(menu.route, menu.menuId)
    const record = await fields.value?.read()
    if (!record || !(await passesCheckOrShowError(button, record.businessData)) || hasLeft.value) return
    const { send, successText } = OPERATIONS[operation]
    const request = { ...menu.formInfo, ...record, command: buttonCommand(button) }
    const { data: answer } = await send(menu.route, request)
    if (!wasSavedOrShowError(answer)) return
    inputState.value = 'saved'
    // Buttons that start a flow or an approval have never sent this request, even if it is configured for them. Units may
    // rely on that.
    if (operation === 'save') sendRequestAfterSave(button, answer)
    continueAfterSave(button, answer, props.isForCustomers ? '提交成功' : successText)
  }

  const press = (button: BusinessButton, menu: AddMenu) => startIfEditing(() => carryOut(button, menu))
  /** Makes the buttons work again after a save, when a new form has replaced the saved one. */
  const enableButtons = () => (inputState.value = 'editing')
  return { isSavingOrSaved, isSaving, hasUnsavedInput, detail, press, enableButtons }
}
