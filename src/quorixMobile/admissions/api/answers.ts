// What the admission service answers. It spells some keys in its own way.

export interface EnrollTimeCheck {
  allowStatus: boolean
  /** Why nobody can sign up now. */
  allowMessage?: string
  /** The instructions and terms, as markup. */
  noticeMessage?: string
  /** "1" to "3"; transfer plans have no batches. */
  batchNo?: string
}

export interface SamplepicInfo {
  /** JSON text of a list of `{img, imgTitle}`. */
  picUploadJson?: string
  picComment?: string
}

export interface SaveAnswer {
  successFlag: boolean
  enrollId?: string
  /** Why the sign-up was not saved. */
  noticeMessage?: string
}

export interface EnrollSchool {
  schoolId: string
  schoolName: string
  schoolRemainCount?: number
  stuEnrollCount?: number
}

export interface MiddleSchoolList {
  enrollMiddleSchoolList?: EnrollSchool[]
  nineSchoolStuFlag?: boolean
  nineSchoolStuMessage?: string
}

export interface SchoolQuery {
  studentName?: string
  idCard?: string
  studentCardType?: string
  studentArea?: string
  /** First-year plans only. */
  batchNo?: string
  districtId?: string
  /** Transfer plans only. */
  schoolGradeId?: string
}

/** One batch's result. */
export interface BatchAdmitResult {
  admitId: string
  /** "1": admitted. */
  admitStatus?: string
  /** "1": the pupil has reported at the school. */
  checkInStatus?: string
  /** "1": the parent has confirmed that the pupil will come. */
  resultValidationStatus?: string
  enrollSchoolName?: string
  enrollSchoolGradeName?: string
  enrollSchoolType?: string
  studentName?: string
  studentSexName?: string
  idCard?: string
  birthDay?: string
  luckNo?: string
}

export interface AdmitResult {
  timeResult?: { timeStartFlag?: boolean; timeEndFlag?: boolean }
  enrollFlag?: boolean
  reutlEnrollFlag?: boolean
  publishStartFlag?: boolean
  firstBatchEnroll?: boolean
  secondBatchEnroll?: boolean
  thirdBatchEnroll?: boolean
  firstBatchPulish?: boolean
  secondBatchPublish?: boolean
  thirdBatchPublish?: boolean
  firstBatchPulishEnd?: boolean
  secondBatchPublishEnd?: boolean
  thirdBatchPublishEnd?: boolean
  firstResult?: BatchAdmitResult | null
  secondResult?: BatchAdmitResult | null
  thirdResult?: BatchAdmitResult | null
}
