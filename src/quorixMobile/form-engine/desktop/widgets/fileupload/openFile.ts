import { webAddress } from '@/common/http/address'
import { logUnlessShown } from '@/common/http/failure'
import { MEGABYTE } from '@/common/storage/fileSize'
import { downloadRequest } from '../../../../foundation/http/download'
import { getFilePreviewUrl } from '../../../runtime/api/filePreviewApi'
import { idOf, type UploadedFile } from '../../../shared/uploads/uploadedFiles'

/** Files of this size or larger have no preview. In megabytes, rounded. */
const TOO_LARGE_TO_PREVIEW = 20

/**
 * The message for a file without an id. Such files exist because older forms could be saved before an upload
 * had finished.
 */
const NEVER_STORED = '此文件未上传成功，无法打开'

const underWay = new Set<string>()

/** Runs `work`, unless the same file is already loading. So a second click does nothing. */
async function fetchOnce(key: string, work: () => Promise<unknown>): Promise<void> {
  if (underWay.has(key)) return
  underWay.add(key)
  await work().catch(logUnlessShown)
  underWay.delete(key)
}

async function openPreview(id: string, tell: (message: string) => void) {
  const url = webAddress((await getFilePreviewUrl(id)).data)
  if (!url) return tell('此文件不支持在线预览，请点击下载！')
  const link = Object.assign(document.createElement('a'), { href: url, target: '_blank', rel: 'noopener' })
  link.click()
}

/**
 * Opens the preview of a stored file in a new tab. If there is no preview, `tell` gets a message for the
 * user.
 */
export async function excuteFilePreview(file: UploadedFile, tell: (message: string) => void): Promise<void> {
  const id = idOf(file)
  if (!id) return tell(NEVER_STORED)
  if (Math.round(Number(file.size) / MEGABYTE) >= TOO_LARGE_TO_PREVIEW)
    return tell('文件过大，不支持在线预览，请点击下载！')
  await fetchOnce(`preview ${id}`, () => openPreview(id, tell))
}

/**
 * Downloads a file with a request, not with a link. If the download fails, a link would open an error page in
 * place of the form, and the user would lose the entered data.
 */
export async function handleDownFile(
  url: string,
  tell: (message: string) => void,
  name?: string,
): Promise<void> {
  if (!url) return tell(NEVER_STORED)
  await fetchOnce(url, () => downloadRequest({ url, method: 'GET' }, name))
}
