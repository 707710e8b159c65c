interface NamePart {
  text: string
  isMarked: boolean
}

/**
 * Splits a name into parts, so that the page can highlight the search text. Example: a search for "li" splits
 * "Li Qiang" into "li" (highlighted) and " Qiang". The highlighted part is a copy of the search text, so
 * upper and lower case may differ from the name.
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
