import { SECRET } from '../../data/accounts'
import { peopleOfUnit } from '../../world/people'
import { loginInfoOf } from '../loginInfo'
import { defineService, ok, errorResponse } from '../service'
import { tokenOf } from '../tokens'

export default defineService('units', (app, db) => {
  app.get('/basic/auth/user/getMemberInfo', (c) => ok(loginInfoOf(db, c.var.user, c.var.port)))

  app.post('/basic/login', async (c) => {
    const { username, password } = await c.req.json<{ username: string; password: string }>()
    const person = peopleOfUnit(db, db.enterpriseId ?? '').find(({ loginName }) => loginName === username)
    return person && password === SECRET ? ok(tokenOf(db, person)) : errorResponse(400, '账号或密码错误')
  })

  app.post('/user/logout', () => ok())
})
