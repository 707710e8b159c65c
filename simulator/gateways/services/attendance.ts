import type { Context } from 'hono'
import { attendanceGroups, facePhotos } from '../../data/attendance'
import { readableRows } from '../../world/db'
import { storeFile } from '../../world/files'
import { gatewayOfHost } from '../hosts'
import { defineService, ok, Refused } from '../service'

/**
 * Returns the bytes of the picture in the request. The field `image` contains a PNG, as a data URL or as
 * plain Base64.
 */
async function sentPicture(c: Context) {
  const { image = '' } = await c.req.json<{ image?: string }>()
  const bytes = Buffer.from(image.replace(/^data:image\/png;base64,/, ''), 'base64')
  if (bytes.toString('latin1', 1, 4) !== 'PNG') throw new Refused(400, '未检测到人脸')
  return Uint8Array.from(bytes)
}

export default defineService('units', (app, db) => {
  app.post('/attendance/auth/api/attendgroup/getList', (c) => {
    const mine = readableRows(db, db(attendanceGroups)).filter(
      ({ identityIds }) => !identityIds || identityIds.includes(c.var.user.identityId),
    )
    return ok(mine.map(({ attendgroupId, attendgroupName }) => ({ attendgroupId, attendgroupName })))
  })

  app.get('/basic/auth/user/queryFacePhoto', (c) => {
    const facePhoto = db(facePhotos)[c.var.user.identityId]
    return ok(facePhoto ? { facePhoto } : null)
  })

  app.post('/basic/auth/user/uploadFacePhoto', async (c) => {
    const bytes = await sentPicture(c)
    const gateway = gatewayOfHost(new URL(c.req.url).host) ?? 'registry'
    const { fileId } = storeFile(db, {
      fileName: 'face.png',
      fileType: 'image/png',
      bytes,
      meta: {},
      gateway,
    })
    db(facePhotos)[c.var.user.identityId] = fileId
    return ok(true)
  })

  // The simulator does not compare faces. It accepts any picture if the user has a stored face photo.
  app.post('/basic/auth/user/checkFacePhoto', async (c) => {
    await sentPicture(c)
    return ok(c.var.user.identityId in db(facePhotos))
  })
})
