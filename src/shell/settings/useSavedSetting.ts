import { computed, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { goBackToNative } from '../nativeHelper'
import { useReading } from '../read/useReading'

interface Setting<Value> {
  read: () => Promise<Value>
  readFailureText?: string
  save: (value: Value) => Promise<ResponseEnvelope>
}

/**
 * A setting that shows a change at once and falls back when it is not saved. Saves go out one at a time: side by
 * side, an earlier one could arrive later and win.
 */
export function useSavedSetting<Value>({ read, readFailureText, save }: Setting<Value>) {
  const reading = useReading(read, readFailureText)
  const shown = reading.value
  /** Resolves with whether the newest change was saved. */
  const saving = shallowRef<Promise<boolean>>()
  const leaving = useBusy()

  /** When only the answer was lost, falling back would show a protection that is no longer in force. */
  async function trySaving(value: Value): Promise<boolean> {
    const answer = await save(value).catch(alreadyShown)
    if (answer) return answer.status === 200
    const stored = await read().catch(alreadyShown)
    return JSON.stringify(stored) === JSON.stringify(value)
  }

  async function saveUntilCurrent(lastSaved: Value): Promise<boolean> {
    const sent = shown.value as Value
    const isSaved = await trySaving(sent)
    if (shown.value !== sent) return saveUntilCurrent(isSaved ? sent : lastSaved)
    saving.value = undefined
    if (!isSaved) {
      shown.value = lastSaved
      toast('更新失败')
    }
    return isSaved
  }

  /** Resolves with whether the newest change was saved, once all are. */
  function change(value: Value): Promise<boolean> {
    const before = shown.value as Value
    shown.value = value
    return (saving.value ??= saveUntilCurrent(before))
  }

  /** Closing the page would drop a change that waits its turn, and hide a failure. */
  async function leaveOnceSaved() {
    if (await leaving.run(() => whileLoading(async () => saving.value))) goBackToNative()
  }

  return { reading, change, back: computed(() => saving.value && leaveOnceSaved) }
}
