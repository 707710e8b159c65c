import type { Context } from 'hono'
import { getMimeType } from 'hono/utils/mime'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import { deleteFile, findFile, storeFile, type StoredFile } from '../../world/files'
import { fileResponse } from '../fileResponse'
import { gatewayOfHost } from '../hosts'
import { formParts } from '../requestBody'
import { defineService, ok, Refused, type Db } from '../service'

/**
 * Files whose name begins with "refused" are rejected. So developers can try out how a page handles a
 * rejected upload.
 */
const REFUSED_NAME = /^refused/i

const formPaths = ['/storage/auth/upload', '/basic/auth/upload', '/erp/third/auth/uploadImage']
const downloadPaths = ['/storage/unauth/download/:id', '/task/unauth/download/:id']
const picturePaths = ['storage', 'basic', 'approval'].map((service) => `/${service}/unauth/downloadImage/:id`)

const gatewayOf = (c: Context) => gatewayOfHost(new URL(c.req.url).host)!

/**
 * Returns the media type of a file. If the client has sent no complete media type, the type depends on the
 * file name. For example, memos send only a file extension such as "jpe", or nothing.
 */
const mediaType = (sent: string, fileName: string) =>
  sent.includes('/') ? sent : (getMimeType(fileName.toLowerCase()) ?? 'application/octet-stream')

function receive(c: Context, db: Db, file: Omit<StoredFile, 'fileId' | 'gateway'>) {
  if (REFUSED_NAME.test(file.fileName)) throw new Refused(400, '不允许上传该文件')
  return storeFile(db, { ...file, fileType: mediaType(file.fileType, file.fileName), gateway: gatewayOf(c) })
}

/**
 * Returns the requested file, or undefined if this gateway does not offer it. Every gateway offers its own
 * files and the files of the registry. The registry also offers the voice notes of all units.
 */
function servedFile(c: Context, db: Db) {
  const file = findFile(db, c.req.param('id') ?? '')
  if (!file) return undefined
  const here = gatewayOf(c)
  const isVoiceNote = file.fileType.startsWith('audio/')
  const isServed =
    file.gateway === here || file.gateway === 'registry' || (isVoiceNote && here === 'registry')
  return isServed ? file : undefined
}

export default defineService(['registry', 'units'], (app, db) => {
  app.on('POST', formPaths, async (c) => {
    const { file, ...meta } = Object.fromEntries(await formParts(c.req.raw))
    if (typeof file !== 'object') throw new Refused(400, '请选择要上传的文件')
    const { fileId, fileName, fileType, bytes } = receive(c, db, { ...file, meta })
    return ok({ fileId, fileName, fileType, fileSize: bytes.length })
  })

  app.post('/storage/auth/upload/stream', async (c) => {
    const { data, ...meta } = await c.req.json<{ data?: string; fileName?: string; fileType?: string }>()
    if (data === undefined || /[^A-Za-z\d+/=]/.test(data)) throw new Refused(400, '文件内容不是Base64编码')
    const { fileName = '', fileType = '' } = meta
    return ok(
      receive(c, db, { fileName, fileType, bytes: new Uint8Array(Buffer.from(data, 'base64')), meta }).fileId,
    )
  })

  app.delete('/storage/auth/delete/:id', (c) => {
    const file = servedFile(c, db)
    if (!file) throw new Refused(400, '文件不存在')
    deleteFile(db, file.fileId)
    return ok()
  })

  app.on('GET', picturePaths, (c) => fileResponse(servedFile(c, db), 'inline'))
  app.on('GET', downloadPaths, (c) => fileResponse(servedFile(c, db), 'attachment'))

  app.get('/storage/unauth/getFilePreviewUrl/:id', (c) => {
    const file = servedFile(c, db)
    if (!file) throw new Refused(400, '文件不存在')
    return ok(storageImageUrl(new URL(c.req.url).origin, file.fileId))
  })
})
