/** In the order in which they are sent. */
const contextFields = [
  'applicationId',
  'businessId',
  'businessName',
  'enterpriseId',
  'identityId',
  'menuMainId',
  'menuSubId',
  'targetId',
  'taskId',
] as const

/** The record that a file belongs to. */
export type FileContext = { [Field in (typeof contextFields)[number]]?: string | null }

/** What travels with a file to the storage service. */
export interface WqspFileMeta extends FileContext {
  fileType: string
  fileName: string
  fileSize: number
}

/** Of the context only the known fields are taken, and of those only the ones with a value; "" is a value. */
export function wqspFileMeta(file: File, context: FileContext = {}): WqspFileMeta {
  const meta: WqspFileMeta = { fileType: file.type, fileName: file.name, fileSize: file.size }
  for (const field of contextFields) {
    const value = context[field]
    if (value !== undefined && value !== null) meta[field] = value
  }
  return meta
}
