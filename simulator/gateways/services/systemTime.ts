import { timeText } from '../../world/clock'
import { defineService, ok } from '../service'

export default defineService('units', (app) => {
  app.get('/basic/auth/system/time', () => ok(timeText()))
})
