import { readJsonList } from '@/common/json'

/** When the page is opened again, stored attempts that are older than this are ignored. */
const REMEMBERED_MS = 15 * 60_000

const STORAGE_KEY = 'unansweredPasses'

function storedAttempts(): Map<string, number> {
  try {
    const stored = readJsonList<[string, number]>(localStorage.getItem(STORAGE_KEY)) ?? []
    return new Map(stored.filter(([, time]) => Date.now() - time < REMEMBERED_MS))
  } catch {
    // Some web views forbid access to `localStorage`.
    return new Map()
  }
}

/**
 * Remembers the attempts to register a pass that got no response yet. `key` says who passes in which direction. The
 * attempts are also stored on the phone, because the user may open the page again before the next attempt.
 */
export function createAttemptMemory() {
  const times = storedAttempts()

  function store() {
    try {
      localStorage.setItem(STORAGE_KEY, JSON.stringify([...times]))
    } catch {
      // Then only the open page remembers the attempts.
    }
  }

  return {
    /** Returns when the attempt was added, in milliseconds. */
    timeOf: (key: string) => times.get(key),
    add(key: string) {
      times.set(key, Date.now())
      store()
    },
    remove(key: string) {
      times.delete(key)
      store()
    },
  }
}
