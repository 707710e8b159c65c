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

/** Which icon a file gets. */
export function fileKindOf(name: string | null | undefined, { matchCase = false } = {}): FileKind {
  const searched = (matchCase ? name : name?.toLowerCase()) ?? ''
  return marks.find(([mark]) => searched.includes(mark))?.[1] ?? 'other'
}
