import { alreadyShown } from '@/common/http/failure'
import { webAddress } from '@/common/http/address'
import { MEGABYTE } from '@/common/storage/fileSize'
import { downloadRequest } from '../../../../foundation/http/download'
import { getFilePreviewUrl } from '../../../runtime/api/filePreviewApi'
import { idOf, type UploadedFile } from '../../../shared/uploads/uploadedFiles'

/** In megabytes, rounded. */
const TOO_LARGE_TO_PREVIEW = 20

export async function excuteFilePreview(file: UploadedFile, tell: (message: string) => void): Promise<void> {
  const id = idOf(file)
  if (Math.round(Number(file.size) / MEGABYTE) >= TOO_LARGE_TO_PREVIEW)
    return tell('文件过大，不支持在线预览，请点击下载！')
  const answer = id ? await getFilePreviewUrl(id).catch(alreadyShown) : undefined
  const url = webAddress(answer?.data)
  if (!url) return
  const link = Object.assign(document.createElement('a'), { href: url, target: '_blank', rel: 'noopener' })
  link.click()
}

/** Fetched, not navigated to: an error page in place of the file would take the half-filled form with it. */
export const handleDownFile = (url: string, name?: string) =>
  downloadRequest({ url, method: 'GET' }, name).catch(alreadyShown)
