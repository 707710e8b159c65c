import { people } from '../../data/people'
import { loginInfoOf } from '../loginInfo'
import { defineService, ok, refuse } from '../service'
import { tokenOf } from '../tokens'

export default defineService(['business', 'unit2'], (app, db) => {
  app.get('/basic/auth/user/getMemberInfo', (c) => ok(loginInfoOf(db, c.var.user, c.var.port)))

  app.post('/basic/login', async (c) => {
    const { username, password } = await c.req.json<{ username: string; password: string }>()
    const person = db(people).find(({ loginName }) => loginName === username)
    return person && password === '123456' ? ok(tokenOf(db, person)) : refuse(400, '账号或密码错误')
  })

  app.post('/user/logout', () => ok())
})
