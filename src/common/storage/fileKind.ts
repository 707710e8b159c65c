import { asText } from '../text/asText'

export type FileKind = 'picture' | 'pdf' | 'presentation' | 'document' | 'spreadsheet' | 'other'

/** The first mark found anywhere in the name decides, so ".doc" stands for ".docx" too. */
const marks: [mark: string, kind: FileKind][] = [
  ['.jpg', 'picture'],
  ['.png', 'picture'],
  ['.pdf', 'pdf'],
  ['.ppt', 'presentation'],
  ['.doc', 'document'],
  ['.xls', 'spreadsheet'],
]

/** Which icon a file gets. Other writers may have stored anything as its name. */
export function fileKindOf(name: unknown, { matchCase = false } = {}): FileKind {
  const text = asText(name)
  const searched = matchCase ? text : text.toLowerCase()
  return marks.find(([mark]) => searched.includes(mark))?.[1] ?? 'other'
}
