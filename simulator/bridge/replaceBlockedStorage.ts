/**
 * Replaces `sessionStorage` and `localStorage` if the browser denies access to them. This happens in the
 * frames of the simulated phone if the browser blocks third-party cookies, for example in a private window.
 * The replacement saves its data in the name of the frame, so that the data survives a reload. The server
 * inserts the text of this function into the page, so the function must not use anything from outside its own
 * body.
 */
export function replaceBlockedStorage(): void {
  type Items = Record<string, string>
  const readName = () => JSON.parse(window.name || '{}') as Record<string, Items | undefined>

  function standIn(kind: string) {
    const save = () => (window.name = JSON.stringify({ ...readName(), [kind]: items }))
    const methods = {
      getItem: (key: string) => (Object.keys(items).includes(key) ? items[key] : null),
      setItem(key: string, value: unknown) {
        items[key] = String(value)
        save()
      },
      removeItem(key: string) {
        delete items[key]
        save()
      },
      clear: () => Object.keys(items).forEach((key) => methods.removeItem(key)),
      key: (index: number) => Object.keys(items)[index] ?? null,
    }
    const prototype = Object.defineProperty(methods, 'length', { get: () => Object.keys(items).length })
    const items: Items = Object.assign(Object.create(prototype) as Items, readName()[kind])
    return items
  }

  for (const kind of ['sessionStorage', 'localStorage'] as const) {
    try {
      window[kind].getItem('')
    } catch {
      Object.defineProperty(window, kind, { value: standIn(kind) })
    }
  }
}
