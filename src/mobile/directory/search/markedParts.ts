interface NamePart {
  text: string
  isMarked: boolean
}

/** A name in pieces, the found ones marked and written as they were typed: "li" marks "Li Qiang" as "li" and " Qiang". Some people have none. */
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
