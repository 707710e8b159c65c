import type { WqspFileMeta } from '@/common/storage/fileMeta'
import type { MemoAttachment, MemoImage } from './record'

/** A file that is being uploaded, or whose upload has failed and can be repeated with `retry`. */
export interface Upload {
  key: string
  name: string
  percent: number
  hasFailed: boolean
  retry: () => void
  /** Cancels the upload and removes the file. */
  drop: () => void
}

/**
 * Describes a file for the upload. `fileType` contains only the first three characters of the media subtype,
 * for example "jpe" for "image/jpeg".
 */
export const memoFileMeta = ({ name, size, type }: File): WqspFileMeta => ({
  fileName: name,
  fileSize: size,
  fileType: type.split('/')[1]?.slice(0, 3) ?? '',
})

export const attachmentOf = (fileId: string, { fileName, fileType }: WqspFileMeta): MemoAttachment => ({
  fileId,
  fileName,
  fileType,
  attacId: fileId,
  attacName: fileName,
})

export const imageOf = (fileId: string, { fileName, fileType }: WqspFileMeta): MemoImage => ({
  fileId,
  fileName,
  fileType,
  imgId: fileId,
  imgName: fileName,
})
