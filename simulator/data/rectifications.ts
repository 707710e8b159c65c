import type { RectifyFeedbackForm } from '@/quorixMobile/services/feedback/feedbackApi'

export const rectifyStatusNames = { 1: '已完成整改', 2: '整改中', 3: '无法整改，申请停用' }

/** Feedback on it is answered with success, and yet not stored. */
export const UNSTORED_INSPECTION = 'inspection-locked'

export const rectifications: RectifyFeedbackForm[] = []
