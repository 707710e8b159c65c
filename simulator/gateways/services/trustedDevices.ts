import { verifiedDevices } from '../../data/verifiedDevices'
import { defineService, ok, errorResponse } from '../service'
import { memberOf } from '../signIn/members'

export default defineService('registry', (app, db) => {
  const devicesOf = (userId: string) => db(verifiedDevices).filter((device) => device.userId === userId)

  app.post('/registry/auth/user/device/getMyDeviceList', (c) => ok(devicesOf(c.var.user.userId)))

  app.delete('/registry/auth/user/device/delete/:id', (c) => {
    const { userId } = c.var.user
    const device = devicesOf(userId).find(({ id }) => id === c.req.param('id'))
    if (!device) return errorResponse(400, '设备不存在')
    db(verifiedDevices).splice(db(verifiedDevices).indexOf(device), 1)
    memberOf(db, userId).account.trustedDevices = devicesOf(userId).map(({ deviceId }) => deviceId)
    return ok()
  })
})
