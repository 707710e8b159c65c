import { VARovaru } from '@/common/bridge/VARovaru'
import { storageFileUrl } from '@/common/storage/fileAddresses'
import { asText } from '@/common/text/asText'
import type { UploadedFile } from './uploadedFiles'

/** Hands a file of the gateway to the shell, which shows or saves it. One without an id was never stored. */
export function openStoredFile({ id, name, url }: UploadedFile, gateway: string): void {
  if (!id) return
  // Whoever saved the item wrote its address, and the shell would open any kind.
  const linkStr = /^https?:\/\//i.test(asText(url)) ? asText(url) : storageFileUrl(gateway, id)
  VARovaru.nativeDownLoadPageMethod({ fileName: asText(name), fileId: id, linkStr })
}
