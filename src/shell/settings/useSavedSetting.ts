import { computed } from 'vue'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useSavesInTurn } from '@/common/use/useSavesInTurn'
import { goBackToNative } from '../nativeHelper'
import { useReading } from '../read/useReading'

interface Setting<Value> {
  read: () => Promise<Value>
  readFailureText?: string
  save: (value: Value) => Promise<ResponseEnvelope>
}

/** A setting that shows a change at once and falls back when it is not saved. See `useSavesInTurn`. */
export function useSavedSetting<Value>({ read, readFailureText, save }: Setting<Value>) {
  const reading = useReading(read, readFailureText)
  const leaving = useBusy()
  const { saving, change } = useSavesInTurn({
    shown: reading.value,
    read,
    save,
    onRefused: () => toast('更新失败'),
  })

  /** Closing the page would drop a change that waits its turn, and hide a failure. */
  async function leaveOnceSaved() {
    if (await leaving.run(() => whileLoading(async () => saving.value))) goBackToNative()
  }

  return { reading, change, back: computed(() => saving.value && leaveOnceSaved) }
}
