const isGroup = (value: unknown) => typeof value === 'object' && value !== null

/**
 * Returns copies of a record in which values are missing. Tests need them because services send null for a
 * missing value, and any value may be missing. In one copy, all texts, numbers and booleans are null. In
 * every other copy, one object or list is null, or has missing values inside. In a list, only the first entry
 * is changed. The properties in `kept` never become null.
 */
export function unsetInTurn<T>(whole: T, kept: string[]): T[] {
  if (Array.isArray(whole))
    return unsetInTurn(whole[0] as unknown, kept).map((one) => [one, ...whole.slice(1)] as T)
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
      [null, ...unsetInTurn(group, kept)].map((value) => ({ [name]: value })),
    ),
  ]
  return changes.map((change) => ({ ...whole, ...change }))
}
