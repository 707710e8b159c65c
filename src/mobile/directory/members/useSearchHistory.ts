import { shallowRef } from 'vue'
import { changeStored, readStored, replaceStored } from '@/common/use/changeStored'

const LONGEST = 10

/** What the user has searched for in a unit, newest first, on this phone. */
export function useSearchHistory(userId: string, enterpriseId: string) {
  const key = `${userId}_${enterpriseId}_nonStaffSearch`
  const entries = shallowRef<string[]>([])

  async function read() {
    entries.value = await readStored<string>(key).catch(() => [])
  }

  /** An entry keeps its place when it is searched for again. */
  async function add(typed: string) {
    const text = typed.trim()
    if (!text) return
    const withText = (list: string[]) => (list.includes(text) ? list : [text, ...list].slice(0, LONGEST))
    try {
      entries.value = await changeStored(key, withText)
    } catch {
      // It is only a convenience: one that cannot be read starts anew.
      entries.value = withText(entries.value)
      void replaceStored(key, entries.value).catch(() => {})
    }
  }

  function clear() {
    entries.value = []
    void replaceStored(key, []).catch(() => {})
  }

  void read()
  return { entries, add, clear }
}
