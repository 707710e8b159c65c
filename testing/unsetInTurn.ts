const isGroup = (value: unknown) => typeof value === 'object' && value !== null

/**
 * A record as services may send it: at any depth, once with null for each of its groups, and once with null for all of
 * its plain members. Of a list only the first entry changes. `kept` names members that are always set.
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
