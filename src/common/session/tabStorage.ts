function attempt<T>(use: (storage: Storage) => T): T | undefined {
  try {
    return use(sessionStorage)
  } catch {
    return undefined
  }
}

/**
 * Stores texts for as long as the web view is open. Some web views forbid this storage. Then nothing is
 * stored, and `get` returns undefined.
 */
export const tabStorage = {
  get: (key: string) => attempt((storage) => storage.getItem(key)) ?? undefined,
  set: (key: string, value: string) => attempt((storage) => storage.setItem(key, value)),
  remove: (key: string) => attempt((storage) => storage.removeItem(key)),
}
