import { onScopeDispose, shallowRef, type Ref } from 'vue'
import { reloadOpenPages } from '@/common/http/lostResponses'
import { countUnknownResultAlerts } from '@/common/ui/loading/unknownResult'
import { toast, toastSuccess } from '@/common/ui/toast'
import { wasSavedOrShowError } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { saveBusiness, startApprovalFlow, startFlow } from '@/quorixMobile/foundation/api/businessApi'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import { buttonCommand, ButtonId, type BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { ChildRecordRow, FormInput } from '@/quorixMobile/foundation/types/record'
import { nextStepAfterSave, saveOperationOf } from '../core/afterSave'
import type { AddProps, AddTab } from './addProps'
import { passesCheck, sendAfterRequest } from './createButtonRequests'
import type { AddMenu } from './useAddLoad'
import { useSaveButtonState } from './useSaveButtonState'

export type NewRecord = FormInput & { childrenList: ChildRecordRow[] }

const requests = { save: saveBusiness, startFlow, startApproval: startApprovalFlow }

/**
 * Runs the actions of the buttons below the form for a new record. `read` returns undefined if the form is
 * invalid. If an action fails, the form keeps the user's input.
 */
export function useCreateActions(
  props: AddProps,
  tab: Ref<AddTab>,
  read: () => Promise<NewRecord | undefined> | undefined,
) {
  const { inputState, busy, hasLeft, start, showFlowOf } = useSaveButtonState()
  /** After some saves, the detail of the new record replaces the form. Then these are the properties of the detail. */
  const detail = shallowRef<{ businessId: string; applyStatus: boolean }>()
  const openList = reloadWhenIndexed(() => (tab.value = 'list'))

  const alertsBefore = countUnknownResultAlerts()
  // Makes the lists reload if the user leaves while the result of a save is unknown. The server may have saved
  // the new record.
  onScopeDispose(() => {
    if (inputState.value === 'saving' || countUnknownResultAlerts() > alertsBefore) reloadOpenPages()
  })

  async function carryOut(button: BusinessButton, menu: AddMenu) {
    const operation = saveOperationOf(button)
    // Only the button 流程图 has no operation, because it saves nothing.
    if (!operation) return showFlowOf(menu.route, menu.menuId)
    const record = await read()
    if (!record || !(await passesCheck(button, record.businessData)) || hasLeft.value) return
    const request = { ...menu.formInfo, ...record, command: buttonCommand(button) }
    const { data: answer } = await requests[operation](menu.route, request)
    if (!wasSavedOrShowError(answer)) return
    inputState.value = 'saved'

    const nextStep = nextStepAfterSave(button, props)
    // This button only saves the record. The detail of the new record then applies for the approval.
    const applyStatus = button.buttonId === ButtonId.saveAndApplyForApproval
    if (applyStatus && nextStep !== 'openDetail') toast('已保存，请打开该记录申请审批', 3000)
    else if (props.isForCustomers) toast('提交成功', 3000)
    else toastSuccess(operation === 'save' ? '保存成功' : '发起成功')

    if (operation === 'save') sendAfterRequest(button, answer)
    props.handleFormSaveAfter?.(answer)
    if (nextStep === 'openDetail') detail.value = { businessId: answer.id, applyStatus }
    if (nextStep === 'openList') openList()
    if (nextStep === 'close' && !hasLeft.value) props.cancel?.({ refresh: '1' })
  }

  const press = (button: BusinessButton, menu: AddMenu) => start(() => carryOut(button, menu))
  return { inputState, busy, detail, press }
}
