import { asText } from '../text/asText'

export type FileKind = 'picture' | 'pdf' | 'presentation' | 'document' | 'spreadsheet' | 'other'

/**
 * The file kinds, and the text in a file name by which each is recognised. If a name contains several of
 * these texts, the first one in this list counts. The text may be anywhere in the name, so ".doc" also finds
 * ".docx" files.
 */
const marks: [mark: string, kind: FileKind][] = [
  ['.jpg', 'picture'],
  ['.png', 'picture'],
  ['.pdf', 'pdf'],
  ['.ppt', 'presentation'],
  ['.doc', 'document'],
  ['.xls', 'spreadsheet'],
]

/**
 * Returns the kind of a file, which decides its icon. Stored file names come from several systems, so `name`
 * may be any value.
 */
export function fileKindOf(name: unknown, { matchCase = false } = {}): FileKind {
  const text = asText(name)
  const searched = matchCase ? text : text.toLowerCase()
  return marks.find(([mark]) => searched.includes(mark))?.[1] ?? 'other'
}
