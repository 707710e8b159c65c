import { computed } from 'vue'
import { toast } from '@/common/ui/toast'
import { leaveAfterSaving } from '@/common/use/leaveAfterSaving'
import { useSavesInTurn } from '@/common/use/useSavesInTurn'
import { goBackToNative } from '../nativeHelper'
import { useReading } from '../read/useReading'

interface Setting<Value> {
  read: () => Promise<Value>
  readFailureText?: string
  /** See `useSavesInTurn`. */
  readBeforeSave?: () => Promise<Value | null>
  save: (value: Value) => Promise<unknown>
}

/**
 * Loads a setting and saves its changes. A change is displayed immediately, and is undone if it cannot be
 * saved. See `useSavesInTurn`.
 */
export function useSavedSetting<Value>({ read, readFailureText, readBeforeSave, save }: Setting<Value>) {
  const reading = useReading(read, readFailureText)
  const { saving, change } = useSavesInTurn({
    shown: reading.value,
    read,
    readBeforeSave,
    save,
    onRefused: () => toast('更新失败'),
  })

  const back = () => leaveAfterSaving(saving.value, goBackToNative)

  return { reading, change, back: computed(() => saving.value && back) }
}
