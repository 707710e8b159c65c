// The core rewrites all that it reads. So that an edit changes only the lines that were edited, the others are stored
// as they came.

/** A top-level piece of markup, with the length of its content in the editor. */
export interface Piece {
  html: string
  length: number
}

/** What was stored, and the pieces in which the editor shows it. */
export interface Original {
  stored: string
  shown: string[]
}

/** Pairs what was stored with what the editor made of it, in the smallest parts that begin and end together. */
export function pairOriginals(stored: Piece[], shown: Piece[]): Original[] {
  const originals: Original[] = []
  let original: Original = { stored: '', shown: [] }
  let [position, storedEnd, shownEnd] = [0, 0, 0]
  shown.forEach(({ html, length }, index) => {
    original.shown.push(html)
    shownEnd += length
    for (let next; (next = stored[position]) && (storedEnd < shownEnd || !next.length); position++) {
      original.stored += next.html
      storedEnd += next.length
    }
    // The editor ends its last line itself.
    const isEnd = index === shown.length - 1 && storedEnd === shownEnd - 1
    if (storedEnd !== shownEnd && !isEnd) return
    originals.push(original)
    original = { stored: '', shown: [] }
  })
  return originals
}

/** Joins the originals of all that still looks as it did with what `write` makes of the rest. */
export function mergeOriginals(
  shown: Piece[],
  originals: Original[],
  write: (index: number, length: number) => string,
): string {
  let html = ''
  let [index, editedFrom, expected] = [0, 0, 0]
  const writeEdited = () => (index > editedFrom ? write(editedFrom, index - editedFrom) : '')

  for (let at = 0; at < shown.length;) {
    const isHere = (one?: Original) =>
      !!one && one.shown.every((piece, offset) => piece === shown[at + offset]?.html)
    const found = isHere(originals[expected]) ? expected : originals.findIndex(isHere)
    const original = originals[found]
    if (original) html += writeEdited() + original.stored
    const pieces = shown.slice(at, at + (original?.shown.length ?? 1))
    at += pieces.length
    index += pieces.reduce((sum, { length }) => sum + length, 0)
    if (original) [editedFrom, expected] = [index, found + 1]
  }
  return html + writeEdited()
}
