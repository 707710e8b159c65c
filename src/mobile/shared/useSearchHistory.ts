import { shallowRef } from 'vue'
import { changeStored, readStored, replaceStored } from '@/common/use/changeStored'

const LONGEST = 10

/** The texts that the user has searched for on this phone, the newest first. They are stored under `key`. */
export function useSearchHistory(key: string) {
  const entries = shallowRef<string[]>([])

  async function read() {
    entries.value = await readStored<string>(key).catch(() => [])
  }

  /** Adds a text to the history. If the text is already there, it keeps its position. */
  async function add(typed: string) {
    const text = typed.trim()
    if (!text) return
    const withText = (list: string[]) => (list.includes(text) ? list : [text, ...list].slice(0, LONGEST))
    try {
      entries.value = await changeStored(key, withText)
    } catch {
      // If the stored history cannot be read, it is replaced by a new one. Losing the history does no harm.
      entries.value = withText(entries.value)
      void replaceStored(key, entries.value).catch(() => {})
    }
  }

  async function remove(text: string) {
    entries.value = entries.value.filter((entry) => entry !== text)
    await changeStored<string>(key, (list) => list.filter((entry) => entry !== text)).catch(() => {})
  }

  function clear() {
    entries.value = []
    void replaceStored(key, []).catch(() => {})
  }

  void read()
  return { entries, add, remove, clear }
}
