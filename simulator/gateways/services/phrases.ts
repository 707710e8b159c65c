import { phraseTree } from '../../data/phrases'
import { defineService, ok } from '../service'

export default defineService('units', (app) => {
  app.get('/basic/auth/evaluate/tree', () => ok(phraseTree))
})
