import { emojiPictures } from '../../data/emoji'
import { defineService } from '../service'

export default defineService('registry', (app) => {
  app.get('/emoji/:file', (c) => {
    const picture = emojiPictures.get(c.req.param('file'))
    return picture ? c.body(picture, 200, { 'Content-Type': 'image/svg+xml' }) : c.text('No such file', 404)
  })
})
