import { ref, shallowRef } from 'vue'
import { toast } from '@/common/ui/toast'
import { changeStored, readStored, replaceStored } from '@/common/use/changeStored'

const KEY = 'sampleNotes'

/** Provides a list of numbered notes, which is saved in the storage of the native app. */
export function useStoredNotes() {
  const notes = shallowRef<number[]>()
  const hasFailed = ref(false)

  async function show(step: Promise<number[]>) {
    try {
      notes.value = await step
    } catch (failure) {
      toast((failure as Error).message)
    }
    hasFailed.value = !notes.value
  }

  const read = () => show(readStored(KEY))
  const add = () => show(changeStored<number>(KEY, (list) => [...list, (list[list.length - 1] ?? 0) + 1]))
  const remove = (note: number) =>
    show(changeStored<number>(KEY, (list) => list.filter((other) => other !== note)))
  const clear = () => show(replaceStored(KEY, []).then(() => []))

  void read()
  return { notes, hasFailed, read, add, remove, clear }
}
