import type { UploadedFile } from '@/quorixMobile/form-engine/shared/uploads/uploadedFiles'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'

/** The report about a repair of equipment. An earlier inspection has found the fault. */
export interface RectifyFeedbackForm {
  rectifyId: ''
  rectifyFiles: UploadedFile[]
  rectifyImages: UploadedFile[]
  rectifyStatusId: string
  rectifyStatusName: ''
  /** Missing until the user has typed something. */
  rectifyDesc?: string
  inspectionId?: string
  enterpriseId?: string
}

/** Sends the report. The response has no data if the report was not stored. */
export const setRectifyFeedback = (form: RectifyFeedbackForm) =>
  businessRequest.change('equipment/auth/inspection/setRectifyFeedback', form, { again: 'copies' })
