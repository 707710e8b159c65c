// After an inspection has found a fault, users report here how it was repaired.
import type { RectifyFeedbackForm } from '@/quorixMobile/services/feedback/feedbackApi'
import { rectifications, UNSTORED_INSPECTION } from '../../data/rectifications'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.post('/equipment/auth/inspection/setRectifyFeedback', async (c) => {
    const feedback = await c.req.json<RectifyFeedbackForm>()
    if (feedback.inspectionId === UNSTORED_INSPECTION) return ok()
    db(rectifications).push(feedback)
    return ok(true)
  })
})
