import type { WqspFileMeta } from '@/common/storage/fileMeta'
import type { MemoAttachment, MemoImage } from './record'

/** On its way, or failed and waiting for `retry`. */
export interface Upload {
  key: string
  name: string
  percent: number
  hasFailed: boolean
  retry: () => void
  /** Takes it back. */
  drop: () => void
}

/** The type is the first three characters of the media subtype: "jpe", "vnd". */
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
