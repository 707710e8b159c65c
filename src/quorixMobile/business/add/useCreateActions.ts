import { shallowRef, watch, type Ref } from 'vue'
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

/** Runs the actions of the buttons below the form for a new record. */
export function useCreateActions(
  props: AddProps,
  tab: Ref<AddTab>,
  fields: Readonly<Ref<NewRecordFields | null>>,
) {
  const { inputState, isSavingOrSaved, isSaving, hasUnsavedInput, hasLeft, startIfEditing } =
    useSaveButtonState(() => fields.value?.isTouched())
  useReloadAfterUnknownSave(isSaving)
  // After a save, the buttons stay disabled, so that the same record is not saved twice. If a new form replaces the saved one,
  // they must work again.
  watch(fields, (newFields) => {
    if (newFields) inputState.value = 'editing'
  })
  /** After some saves, the detail of the new record replaces the form. Then these are the properties of the detail. */
  const detail = shallowRef<{ businessId: string; appliesForApproval: boolean }>()
  const openList = reloadWhenIndexed(() => (tab.value = 'list'))

  /**
   * Runs the action of a button. Until it has ended, all buttons are disabled. If nothing was saved, they then work again, and
   * the form keeps the user's input.
   */
  const press = (button: BusinessButton, menu: AddMenu) => startIfEditing(() => carryOut(button, menu))

  async function carryOut(button: BusinessButton, menu: AddMenu) {
    const operation = saveOperationOf(button)
    // Only the button 流程图 has no operation, because it saves nothing.
    if (!operation) return showFlowPictureOfMenu(menu.route, menu.menuId)
    const record = await fields.value?.read()
    if (!record || !(await passesCheckOrShowError(button, record.businessData))) return
    // The user may have left the form during a slow check.
    if (hasLeft.value) return
    const { send, successText } = OPERATIONS[operation]
    const request = { ...menu.formInfo, ...record, command: buttonCommand(button) }
    const { data: answer } = await send(menu.route, request)
    if (!wasSavedOrShowError(answer)) return
    inputState.value = 'saved'
    sendRequestAfterSave(button, answer)
    continueAfterSave(button, answer, props.isForCustomers ? '提交成功' : successText)
  }

  /** Says that the record was saved, and then shows what the user needs next. */
  function continueAfterSave(button: BusinessButton, answer: BusinessSaveResult, successText: string) {
    // The same button can have different next steps: "save" usually opens the detail of the new record, but a form with tabs
    // opens its list instead.
    const nextStep = nextStepAfterSave(button, props)
    // The button "save and apply for approval" only saves the record. The detail then applies for the approval. If the next
    // step is not the detail, the user must open it later.
    const appliesForApproval = button.buttonId === ButtonId.saveAndApplyForApproval
    if (appliesForApproval && nextStep !== 'openDetail') toast('已保存，请打开该记录申请审批', 3000)
    else toastSuccess(successText)

    // If the next step is "decidedByHost", `handleFormSaveAfter` closes the form or opens a list.
    props.handleFormSaveAfter?.(answer)
    // After a slow save, the user may have left the form. `cancel` would then close another page.
    if (hasLeft.value) return
    if (nextStep === 'openDetail') detail.value = { businessId: answer.id, appliesForApproval }
    if (nextStep === 'openList') openList()
    if (nextStep === 'close') props.cancel?.({ refresh: '1' })
  }

  return { isSavingOrSaved, isSaving, hasUnsavedInput, detail, press }
}
