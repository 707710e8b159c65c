import { computed, reactive, ref } from 'vue'
import { isRecord, readJsonList } from '@/common/json'
import type { SelectedUserOrgan } from '@/common/types/people'
import { toast, toastSuccess } from '@/common/ui/toast'
import { useSendOncePage } from '@/quorixMobile/foundation/sending/useSendOncePage'
import type { RemindingLog } from '@/quorixMobile/foundation/types/recordLog'
import { newRule, readRule, writeRule } from './reminderRule'

/** The input on the two pages that create and change a reminder, and how it is saved. */
export function useReminderDraft(host: { leave: () => void; finish: () => void }) {
  const draft = reactive({ rule: newRule(), targets: [] as SelectedUserOrgan[] })
  const texts = computed(() => ({
    remindingRuleJson: writeRule(draft.rule),
    remindingTarget: JSON.stringify(draft.targets),
  }))
  const untouched = ref(JSON.stringify(texts.value))
  const { busy, send, goBack } = useSendOncePage(
    host.leave,
    () => JSON.stringify(texts.value) !== untouched.value,
  )

  function parseRemindingRule({ remindingRuleJson, remindingTarget }: RemindingLog) {
    draft.rule = readRule(remindingRuleJson)
    draft.targets = readJsonList<SelectedUserOrgan>(remindingTarget)?.filter(isRecord) ?? []
    untouched.value = JSON.stringify(texts.value)
  }

  const conclude = (request: () => Promise<unknown>, success: string) =>
    send(request, () => {
      toastSuccess(success)
      host.finish()
    })

  async function handleSaveRemind(request: (written: typeof texts.value) => Promise<unknown>) {
    if (!draft.rule.startTime) return toast('请输入提醒时间！')
    await conclude(() => request(texts.value), '保存成功')
  }

  return { draft, busy, goBack, parseRemindingRule, handleSaveRemind, conclude }
}
