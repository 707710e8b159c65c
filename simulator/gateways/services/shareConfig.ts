// The addresses from which users download an edition of the app.
import { defineService, ok } from '../service'

export default defineService('registry', (app) => {
  app.get('/registry/unauth/shareconfig/getConfig/:appKey/0', (c) => {
    const edition = `https://download.example.com/${c.req.param('appKey')}`
    return ok({
      shareArgs: JSON.stringify({ iphoneDowntUrl: `${edition}/ios`, androidDowntUrl: `${edition}/android` }),
    })
  })
})
