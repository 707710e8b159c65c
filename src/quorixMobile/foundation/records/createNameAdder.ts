/**
 * Returns a function that creates something with a name, for example a label, but does not create it twice. If a
 * response is lost, the server may still have created it. So if the user tries again with the same name, the function
 * first looks for it with `find`.
 */
export function createNameAdder<Item>(
  find: (name: string) => Promise<Item | undefined>,
  create: (name: string) => Promise<Item>,
): (name: string) => Promise<Item> {
  const tried = new Set<string>()

  return async function add(name) {
    const found = tried.has(name) ? await find(name) : undefined
    tried.add(name)
    const item = found ?? (await create(name))
    tried.delete(name)
    return item
  }
}
