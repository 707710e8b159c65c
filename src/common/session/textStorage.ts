/**
 * Stores texts. Some web views forbid access to the browser's storage. Then nothing is stored, and `get` returns
 * undefined.
 */
function createTextStorage(getStorage: () => Storage) {
  function attempt<T>(use: (storage: Storage) => T): T | undefined {
    try {
      return use(getStorage())
    } catch {
      return undefined
    }
  }
  return {
    get: (key: string) => attempt((storage) => storage.getItem(key)) ?? undefined,
    set: (key: string, value: string) => attempt((storage) => storage.setItem(key, value)),
    remove: (key: string) => attempt((storage) => storage.removeItem(key)),
  }
}

/** Keeps texts until the web view closes. Other web views cannot read them. */
export const tabStorage = createTextStorage(() => sessionStorage)

/**
 * Keeps texts on the phone, for example the tab that the user has opened last. Only for what may get lost. Use
 * `changeStored` for what users would miss.
 */
export const phoneStorage = createTextStorage(() => localStorage)
