import { storageFileUrl, storageImageUrl } from '@/common/storage/fileAddresses'
import { MEGABYTE } from '@/common/storage/fileSize'

/**
 * One file in the value of an upload field. Other clients may leave out some properties. A file without `id`
 * was never stored.
 */
export interface UploadedFile {
  key?: string
  id?: string
  fileId?: string
  name?: string
  size?: number | string
  url?: string
  percent?: number
  status?: string
}

export interface UploadKind {
  accept: string
  /** In bytes. Files of this size or larger are rejected. */
  sizeLimit: number
  addressOf: (gateway: string, id?: string) => string
  busyText: string
}

export const ATTACHMENTS: UploadKind = {
  // Allows all types of files. With "file/*", an iPhone would offer no files.
  accept: '',
  sizeLimit: 100 * MEGABYTE,
  addressOf: storageFileUrl,
  busyText: '文件上传中...',
}

export const PICTURES: UploadKind = {
  accept: 'image/*',
  sizeLimit: 50 * MEGABYTE,
  addressOf: storageImageUrl,
  busyText: '图片上传中...',
}

/** Returns the id of a stored file. Some clients store it as `id`, others as `fileId`. */
export const idOf = ({ id, fileId }: UploadedFile) => id || fileId

export const storedItem = ({ name, size }: File, id: string, url: string): UploadedFile => ({
  key: id,
  id,
  fileId: id,
  name,
  size,
  url,
  percent: 100,
  status: 'success',
})

/**
 * True if these values contain the file's id anywhere: in a list of files, in a table row, or in an address
 * inside a text.
 */
export function mentionsFile(values: unknown, id: string): boolean {
  const afterMentions = JSON.stringify(values).split(id).slice(1)
  // The id must not continue after this. Otherwise "file-12" would count as "file-1".
  return afterMentions.some((rest) => !/^[\w-]/.test(rest))
}
