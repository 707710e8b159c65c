import type { UploadedFile } from '@/quorixMobile/form-engine/shared/uploads/uploadedFiles'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'

/** How the repair went that an inspection of equipment had asked for. */
export interface RectifyFeedbackForm {
  rectifyId: ''
  rectifyFiles: UploadedFile[]
  rectifyImages: UploadedFile[]
  rectifyStatusId: string
  rectifyStatusName: ''
  /** Missing until something has been typed. */
  rectifyDesc?: string
  inspectionId?: string
  enterpriseId?: string
}

/** Answers nothing when the feedback was not stored. */
export const setRectifyFeedback = (form: RectifyFeedbackForm) =>
  businessRequest.post('equipment/auth/inspection/setRectifyFeedback', form, { creates: true })
