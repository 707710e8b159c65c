import { computed } from 'vue'
import { leaveAfterSaving } from '@/common/use/leaveAfterSaving'
import { useSavesInTurn } from '@/common/use/useSavesInTurn'
import { goBackToNative } from '../nativeHelper'
import { useReading } from '../read/useReading'
import { toastRefusal } from '../toastRefusal'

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
  let lastFailure: unknown
  const { saving, change } = useSavesInTurn({
    shown: reading.value,
    read,
    readBeforeSave,
    save: (value) =>
      save(value).catch((failure: unknown) => {
        lastFailure = failure
        throw failure
      }),
    onRefused: () => toastRefusal('更新失败', lastFailure),
  })

  const back = () => leaveAfterSaving(saving.value, goBackToNative)

  return { reading, change, back: computed(() => saving.value && back) }
}
