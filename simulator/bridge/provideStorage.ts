/**
 * A browser that blocks third-party cookies (every private window) denies storage to the phone's frames. They
 * then get a stand-in, kept in the frame's name so that it outlives a reload. The server writes this function's
 * text into the page, so it may use nothing from outside its own body.
 */
export function provideStorage() {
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
