// Sample endpoints for the data sources of style pages. Administrators enter such addresses when they design
// a page.
import { activities, servicePoints, signUps } from '../../data/activities'
import { defineService, ok, pageOf, errorResponse } from '../service'

const SLOW_MS = 2500
const KM_PER_DEGREE = 111

/** Converts a row into the format of a record, because list widgets only read records. */
const asRecord = ({ id, ...fields }: { id: string }) => ({
  id,
  businessData: JSON.stringify(fields),
  showData: JSON.stringify(fields),
})

export default defineService('units', (app, db) => {
  const activitiesOf = (identityId: string) =>
    db(activities).filter(({ id }) =>
      db(signUps).some((entry) => entry.activityId === id && entry.identityId === identityId),
    )

  app.get('/portal/auth/activities', (c) => {
    const { kind, keyword = '' } = c.req.query()
    const found = db(activities).filter((one) => (!kind || one.kind === kind) && one.title.includes(keyword))
    return ok(pageOf(c, found.map(asRecord)))
  })

  app.get('/portal/auth/signUps', (c) => ok(pageOf(c, activitiesOf(c.var.user.identityId).map(asRecord))))

  app.post('/portal/auth/signUp', async (c) => {
    const { activityId } = await c.req.json<{ activityId: string }>()
    const { identityId } = c.var.user
    if (!db(activities).some(({ id }) => id === activityId)) return errorResponse(404, '活动不存在')
    // This error response also contains data. Some real services do the same.
    if (activitiesOf(identityId).some(({ id }) => id === activityId))
      return Response.json({ status: 409, message: '您已报名', data: { activityId } })
    db(signUps).push({ identityId, activityId })
    return ok({ activityId })
  })

  app.get('/portal/auth/export', (c) => {
    const lines = activitiesOf(c.var.user.identityId).map(({ day, title }) => `${day},${title}`)
    if (!lines.length) return new Response(null, { status: 201 })
    const type = `text/csv;charset=utf-8;filename=${encodeURIComponent('我的报名.csv')}`
    return new Response(['日期,活动', ...lines].join('\n'), { headers: { 'Content-Type': type } })
  })

  /**
   * Returns the service points, nearest first. If the request contains no position, they keep their usual
   * order.
   */
  app.get('/portal/auth/servicePoints', (c) => {
    const [lat, lng] = [Number(c.req.query('lat')), Number(c.req.query('lng'))]
    const measured = servicePoints.map(({ id, title, ...place }) => {
      const east = (place.lng - lng) * Math.cos((lat * Math.PI) / 180)
      const km = Math.hypot(place.lat - lat, east) * KM_PER_DEGREE
      return { id, title, km, distance: Number.isNaN(km) ? '' : `${km.toFixed(1)} 公里` }
    })
    return ok(pageOf(c, measured.sort((a, b) => a.km - b.km || 0).map(asRecord)))
  })

  app.get('/portal/auth/slow/review', async (c) => {
    await new Promise((resolve) => setTimeout(resolve, SLOW_MS))
    return ok(pageOf(c, db(activities).slice(-2).map(asRecord)))
  })

  app.get('/portal/auth/down/canteen', () => new Response('Service Unavailable', { status: 503 }))
})
