/** The fields that connect a file to a record, in the order in which they are sent. */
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

/** Identifies the record to which a file belongs. */
export type FileContext = { [Field in (typeof contextFields)[number]]?: string | null }

/** The data that is sent to the storage service together with a file. */
export interface WqspFileMeta extends FileContext {
  fileType: string
  fileName: string
  fileSize: number
}

/**
 * Returns the data to send together with a file. Takes only the known fields of `context`, and leaves out
 * undefined and null values. Empty texts are sent.
 */
export function wqspFileMeta(file: File, context: FileContext = {}): WqspFileMeta {
  const meta: WqspFileMeta = { fileType: file.type, fileName: file.name, fileSize: file.size }
  for (const field of contextFields) {
    const value = context[field]
    if (value !== undefined && value !== null) meta[field] = value
  }
  return meta
}
