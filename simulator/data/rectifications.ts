import type { RectifyFeedbackForm } from '@/quorixMobile/services/feedback/feedbackApi'

export const rectifyStatusNames = { 1: '已完成整改', 2: '整改中', 3: '无法整改，申请停用' }

/**
 * An inspection for tests. If a user sends feedback on it, the service reports success but does not store the
 * feedback.
 */
export const UNSTORED_INSPECTION = 'inspection-locked'

export const rectifications: RectifyFeedbackForm[] = []
