// The responses of the admission service. Some keys are misspelled by the service itself (`reutlEnrollFlag`).

export interface EnrollTimeCheck {
  allowStatus: boolean
  /** Says why nobody can sign up at the moment. */
  allowMessage?: string
  /** The instructions and terms, as HTML. */
  noticeMessage?: string
  /** The current batch (round of admission), "1" to "3". A transfer from another school has no batches. */
  batchNo?: string
}

export interface SamplepicInfo {
  /** A list of `{img, imgTitle}`, as JSON text. */
  picUploadJson?: string
  picComment?: string
}

export interface SaveResponse {
  successFlag: boolean
  enrollId?: string
  /** Says why the sign-up was not saved. */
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
  /** Only needed if the child signs up for the first year at a school. */
  batchNo?: string
  districtId?: string
  /** Only needed if the child transfers from another school. */
  schoolGradeId?: string
}

/** The admission result of one pupil in one batch. */
export interface BatchAdmitResult {
  admitId: string
  /** "1": the pupil is admitted. */
  admitStatus?: string
  /** "1": the pupil has already reported at the school. */
  checkInStatus?: string
  /** "1": the parent has confirmed that the pupil will attend the school. */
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
