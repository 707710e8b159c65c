const isGroup = (value: unknown) => typeof value === 'object' && value !== null

/**
 * Returns copies of a record in which different values are null. Tests use them to check that a page can
 * handle missing values, because services may send null for any value.
 * In the first copy, all texts, numbers and booleans are null. In each other copy, one object or list is
 * null, or has missing values inside. For example, `{ a: 1, b: 2, c: { d: 3 } }` leads to these copies:
 * - `{ a: null, b: null, c: { d: 3 } }`
 * - `{ a: 1, b: 2, c: null }`
 * - `{ a: 1, b: 2, c: { d: null } }`
 * In a list, only the first entry is changed. The properties in `kept` never become null.
 */
export function copiesWithNulls<T>(whole: T, kept: string[]): T[] {
  if (Array.isArray(whole))
    return copiesWithNulls(whole[0] as unknown, kept).map((one) => [one, ...whole.slice(1)] as T)
  if (!isGroup(whole)) return []
  const members = Object.entries(whole as object).filter(([name]) => !kept.includes(name)) as [
    string,
    unknown,
  ][]
  const groups = members.filter(([, value]) => isGroup(value))
  const plain = members.filter(([, value]) => !isGroup(value))
  const changes = [
    Object.fromEntries(plain.map(([name]) => [name, null])),
    ...groups.flatMap(([name, group]) =>
      [null, ...copiesWithNulls(group, kept)].map((value) => ({ [name]: value })),
    ),
  ]
  return changes.map((change) => ({ ...whole, ...change }))
}
