import { storageFileUrl, storageImageUrl } from '@/common/storage/fileAddresses'
import { MEGABYTE } from '@/common/storage/fileSize'

/**
 * One file in the value of an upload field. All properties are optional, because other clients may leave out
 * some of them. A file without an id was never uploaded.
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
  /** The maximum size in bytes. A file must be smaller than this. */
  sizeLimit: number
  addressOf: (gateway: string, id?: string) => string
  busyText: string
}

export const ATTACHMENTS: UploadKind = {
  // Allows all types of files. If this were "file/*", an iPhone would not let the user select any file.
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
export const idOf = ({ id, fileId }: UploadedFile): string | undefined => id || fileId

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
 * Returns true if the id of the file occurs anywhere in these values: in a list of files, in a table row, or
 * in an address inside a text.
 */
export function mentionsFile(values: unknown, id: string): boolean {
  const afterMentions = JSON.stringify(values).split(id).slice(1)
  // The id must end here. Otherwise "file-12" would also be found when searching for "file-1".
  return afterMentions.some((rest) => !/^[\w-]/.test(rest))
}
