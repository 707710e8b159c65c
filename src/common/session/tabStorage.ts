function attempt<T>(use: (storage: Storage) => T): T | undefined {
  try {
    return use(sessionStorage)
  } catch {
    return undefined
  }
}

/** The storage that lives as long as the web view. Some web views forbid it; a page works without it. */
export const tabStorage = {
  get: (key: string) => attempt((storage) => storage.getItem(key)) ?? undefined,
  set: (key: string, value: string) => attempt((storage) => storage.setItem(key, value)),
  remove: (key: string) => attempt((storage) => storage.removeItem(key)),
}
