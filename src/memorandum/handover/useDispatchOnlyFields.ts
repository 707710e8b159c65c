import { reactive, shallowRef } from 'vue'
import { memoRemindApi } from '../api/memoRemindApi'
import { refreshMemoPage, useLoadsWithRetry } from '../app/refresh'
import type { DispatchFields } from '../core/handoverTypes'
import type { RemindType } from '../core/record'

/** The fields that only a dispatch has: the expected hours and a reminder. */
export function useDispatchOnlyFields() {
  const load = useLoadsWithRetry()
  const fields = reactive<DispatchFields>({
    expectUseTime: null,
    remindFlag: '0',
    remindId: '',
    repitperiodId: '',
  })
  const remindTypes = shallowRef<RemindType[]>([])
  /**
   * The chosen reminder. It is kept when the user switches the reminder off, so that it is used again when
   * the user switches it on.
   */
  const reminder = shallowRef<RemindType>()

  function chooseReminder(type: RemindType | undefined) {
    reminder.value = type
    fields.remindId = type?.id ?? ''
  }

  function switchReminder(isOn: boolean) {
    fields.remindFlag = isOn ? '1' : '0'
    fields.remindId = isOn ? (reminder.value?.id ?? '') : ''
    // If there are no reminder types, loading them has probably failed. Try again, because the user may have
    // closed the no-network screen without a tap on its button 刷新 (refresh).
    if (isOn && !remindTypes.value.length) refreshMemoPage()
  }

  void load(async () => {
    remindTypes.value = (await memoRemindApi.getRemindTypeList()).data?.list ?? []
    chooseReminder(remindTypes.value[0])
  })

  return { fields, remindTypes, reminder, chooseReminder, switchReminder }
}
