// The registry's data about a user.
import { findUser, identitiesOfUser } from '../../world/roster'
import { sexCodes } from '../personDetails'
import { defineService, ok, errorResponse } from '../service'
import { findMember } from '../signIn/members'

/**
 * Says whether a user allows units to collect the user's data during a visit as a guest. "1" means yes. The
 * keys are user ids.
 */
const informationStrategies: Record<string, string> = {}

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/registry/getUserDetailsByUserId/:userId', (c) => {
    const user = findUser(db, c.req.param('userId'))
    if (!user) return errorResponse(400, '用户不存在')
    const { userId, realName, userSexName } = user
    return ok({
      ...user,
      userName: realName,
      userPhoto: identitiesOfUser(db, userId)[0]?.photo,
      email: findMember(db, userId)?.account.email,
      sexName: userSexName,
      userSex: userSexName && sexCodes[userSexName],
      informationStrategy: db(informationStrategies)[userId] ?? '0',
    })
  })

  app.post('/registry/auth/registry/user/modify', async (c) => {
    const { realName, userSex, userPhoto, informationStrategy } =
      await c.req.json<Partial<Record<string, string>>>()
    const user = findUser(db, c.var.user.userId)!
    if (realName) user.realName = realName
    if (userSex) user.userSexName = userSex === '1' ? '男' : '女'
    if (userPhoto) for (const identity of identitiesOfUser(db, user.userId)) identity.photo = userPhoto
    if (informationStrategy) db(informationStrategies)[user.userId] = informationStrategy
    return ok()
  })
})
