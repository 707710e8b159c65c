import { vi } from 'vitest'

/** The real server needs about this time (in milliseconds) to add a new entry to its lists. */
const LISTING_MS = 500

/**
 * Makes the simulated server as slow as the real one: after a save, the list whose URL contains `path` stays as
 * it was for half a second. Returns a function to call when the native app has added an entry.
 */
export function listNewEntriesLate(path: string): () => void {
  const send = globalThis.fetch
  let savedAt = -Infinity
  let oldList = ''

  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const isLate = Date.now() - savedAt < LISTING_MS
    const response = await send(url, init)
    if (url.includes('/auth/business/save')) savedAt = Date.now()
    if (!url.includes(path)) return response
    if (isLate) return new Response(oldList)
    oldList = await response.clone().text()
    return response
  })
  return () => void (savedAt = Date.now())
}
