import { reactive, shallowRef } from 'vue'
import { memoRemindApi } from '../api/memoRemindApi'
import { showAnew, useRepeatedLoads } from '../app/refresh'
import type { DispatchFields } from '../core/handoverTypes'
import type { RemindType } from '../core/record'

/** What only a dispatch has: the expected hours and a reminder. */
export function useDispatchFields() {
  const load = useRepeatedLoads()
  const fields = reactive<DispatchFields>({
    expectUseTime: null,
    remindFlag: '0',
    remindId: '',
    repitperiodId: '',
  })
  const remindTypes = shallowRef<RemindType[]>([])
  /** Outlasts switching off, so that switching on again sends what the row shows. */
  const reminder = shallowRef<RemindType>()

  function chooseReminder(type: RemindType | undefined) {
    reminder.value = type
    fields.remindId = type?.id ?? ''
  }

  function switchReminder(isOn: boolean) {
    fields.remindFlag = isOn ? '1' : '0'
    fields.remindId = isOn ? (reminder.value?.id ?? '') : ''
    // Whoever has left the no-network screen without "刷新" still lacks them.
    if (isOn && !remindTypes.value.length) showAnew()
  }

  void load(async () => {
    remindTypes.value = (await memoRemindApi.getRemindTypeList()).data?.list ?? []
    chooseReminder(remindTypes.value[0])
  })

  return { fields, remindTypes, reminder, chooseReminder, switchReminder }
}
