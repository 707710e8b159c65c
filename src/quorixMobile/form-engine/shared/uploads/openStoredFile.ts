import { VARovaru } from '@/common/bridge/VARovaru'
import { storageFileUrl } from '@/common/storage/fileAddresses'
import { asText } from '@/common/text/asText'
import type { UploadedFile } from './uploadedFiles'

/** Lets the native app show or save a file. A file without an id was never stored, so nothing happens. */
export function openStoredFile({ id, name, url }: UploadedFile, gateway: string): void {
  if (!id) return
  // Another user may have written the stored address, and the native app would open addresses of any type. So
  // if it does not begin with "http:" or "https:", the file's address on the gateway is used.
  const linkStr = /^https?:\/\//i.test(asText(url)) ? asText(url) : storageFileUrl(gateway, id)
  VARovaru.nativeDownLoadPageMethod({ fileName: asText(name), fileId: id, linkStr })
}
