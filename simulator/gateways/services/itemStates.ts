// Stores personal settings of users, for example which items of a style page a user has hidden. The type and
// the id in a request say what the setting is about.
import type { Context } from 'hono'
import { defineService, ok, type Env } from '../service'

interface Setting {
  businessType: string
  businessId: string
  businessKey: string
  businessValue: unknown
}

const noSettings = () => new Map<string, Record<string, unknown>>()

export default defineService('units', (app, db) => {
  const placeOf = (c: Context<Env>, { businessType, businessId }: Setting) =>
    JSON.stringify([c.var.user.identityId, businessType, businessId])

  app.post('/basic/auth/personal/configqueryPersonalConfig', async (c) =>
    ok(db(noSettings).get(placeOf(c, await c.req.json<Setting>()))),
  )

  app.post('/basic/auth/personal/addPersonalConfig', async (c) => {
    const setting = await c.req.json<Setting>()
    const place = placeOf(c, setting)
    const settings = db(noSettings)
    settings.set(place, { ...settings.get(place), [setting.businessKey]: setting.businessValue })
    return ok(true)
  })
})
