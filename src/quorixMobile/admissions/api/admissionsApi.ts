// Signing up for schools and reading the results. Three of the paths have a second slash after "third": the server
// knows them only so.
import { address, withQuery } from '@/common/http/address'
import { businessRequest } from '../../foundation/http/clients'
import type {
  AdmitResult,
  EnrollSchool,
  EnrollTimeCheck,
  MiddleSchoolList,
  SamplepicInfo,
  SaveAnswer,
  SchoolQuery,
} from './answers'

const { get, post } = businessRequest

export const getNonEnrollTimeCheck = (planType: string) =>
  get<EnrollTimeCheck>(address`/erp/third/auth/nonstuenroll/getNonEnrollTimeCheck/${planType}`)

export const getNonTransferEnrollTimeCheck = (planType: string) =>
  get<EnrollTimeCheck>(
    address`/erp/third//auth/transfernonstuenroll/getNonTransferEnrollTimeCheck/${planType}`,
  )

/** The user's earlier sign-up when `showMessStatus` is set, else only the pupil's name. */
export const getStuNonEnroll = <Answer>(body: { enrollType: string; batchNo?: string }) =>
  post<Answer>('/erp/third/auth/nonstuenroll/getStuNonEnroll', body)

export const getStuTransferNonEnroll = <Answer>(body: { enrollType: string }) =>
  post<Answer>('/erp/third//auth/transfernonstuenroll/getStuNonEnroll', body)

export const getAllNonEnrollChildSchoolList = (query: SchoolQuery) =>
  get<EnrollSchool[]>(withQuery('/erp/third/auth/nonstuenroll/getAllNonEnrollChildSchoolList', query))

export const getAllNonEnrollMiddleSchoolList = (query: SchoolQuery) =>
  get<MiddleSchoolList>(withQuery('/erp/third/auth/nonstuenroll/getAllNonEnrollMiddleSchoolList', query))

export const getAllNonTransferEnrollChildSchoolList = (query: SchoolQuery) =>
  get<EnrollSchool[]>(
    withQuery('/erp/third/auth/transfernonstuenroll/getAllNonTransferEnrollChildSchoolList', query),
  )

export const getAllNonTransferEnrollMiddleSchoolList = (query: SchoolQuery) =>
  get<MiddleSchoolList>(
    withQuery('/erp/third/auth/transfernonstuenroll/getAllNonTransferEnrollMiddleSchoolList', query),
  )

export const getSamplepicByPictype = (pictureType: string) =>
  get<SamplepicInfo>(address`/erp/third/auth/nongovementsamplepic/getSamplepicByPictype/${pictureType}`)

interface SavedSignUp {
  /** A new one has none. */
  id?: string | null
}

export const saveStuEnrollApply = (signUp: SavedSignUp) =>
  post<SaveAnswer>('/erp/third/auth/nonstuenroll/saveStuEnrollApply', signUp, { creates: !signUp.id })

export const saveStuTransferEnrollApply = (signUp: SavedSignUp) =>
  post<SaveAnswer>('/erp/third//auth/transfernonstuenroll/saveStuTransferEnrollApply', signUp, {
    creates: !signUp.id,
  })

export const getAdmitResult = (planType: string) =>
  get<AdmitResult>(address`/erp/third/auth/nonenroll/getAdmitResult/${planType}`)

export const getTransferAdmitResult = (planType: string) =>
  get<AdmitResult>(address`/erp/third/auth/transferenroll/getAdmitResult/${planType}`)

/** A date as text, shown as it comes. */
export const getCheckInEndTime = (batchNo: string, planType: string) =>
  get<string>(address`/erp/third/auth/nontime/getCheckInEndTime/${batchNo}/${planType}`)

export const getTransferCheckInEndTime = (planType: string) =>
  get<string>(address`/erp/third/auth/nongovementtransfertime/getCheckInEndTime/${planType}`)

/** The parent confirms that the pupil will come. */
export const stuResultconfirm = (resultId: string) =>
  post('/erp/third/auth/nongovementadmit/stuResultconfirm', { resultId })

/** No page offers it yet. */
export const transferStuResultconfirm = (resultId: string) =>
  post('/erp/third/auth/transferadmit/stuResultconfirm', { resultId })
