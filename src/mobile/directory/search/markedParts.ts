interface NamePart {
  text: string
  isMarked: boolean
}

/**
 * Splits a name into parts, so that the search text can be highlighted in it. Upper and lower case do not
 * matter. A marked part is written as the user has typed it. For example, a search for "li" splits "Li Qiang"
 * into "li" (marked) and " Qiang". The name may be missing.
 */
export function markedParts(name = '', keyword: string): NamePart[] {
  if (!keyword) return [{ text: name, isMarked: false }]
  const literally = keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
  return name
    .split(new RegExp(literally, 'i'))
    .flatMap((text, index) => [
      ...(index ? [{ text: keyword, isMarked: true }] : []),
      ...(text ? [{ text, isMarked: false }] : []),
    ])
}
