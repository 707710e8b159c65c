import { defineService } from '../service'

const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="260" viewBox="0 0 750 260">
  <rect width="750" height="260" fill="#dcebff"/><circle cx="590" cy="80" r="36" fill="#fff"/>
  <path d="M0 260 210 90l150 120 110-70 280 120z" fill="#8fbcf5"/>
</svg>`

/** Every stored picture is the same landscape. */
export default defineService(['registry', 'units'], (app) => {
  app.on('GET', ['/storage/unauth/downloadImage/:id', '/basic/unauth/downloadImage/:id'], (c) =>
    c.body(picture, 200, { 'Content-Type': 'image/svg+xml' }),
  )
})
