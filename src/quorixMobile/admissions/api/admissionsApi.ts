// The requests for school sign-ups and admission results. Three of the paths have a second slash after
// "third", because the server knows them only in this form.
import { address, withQuery } from '@/common/http/address'
import { businessRequest } from '../../foundation/http/clients'
import type { EarlierSignUp } from '../core/signUp'
import type {
  AdmitResult,
  EnrollSchool,
  EnrollTimeCheck,
  MiddleSchoolList,
  SamplepicInfo,
  SaveResponse,
  SchoolQuery,
} from './responses'

const { get, load, change } = businessRequest

export const getNonEnrollTimeCheck = (planType: string) =>
  get<EnrollTimeCheck>(address`/erp/third/auth/nonstuenroll/getNonEnrollTimeCheck/${planType}`)

export const getNonTransferEnrollTimeCheck = (planType: string) =>
  get<EnrollTimeCheck>(
    address`/erp/third//auth/transfernonstuenroll/getNonTransferEnrollTimeCheck/${planType}`,
  )

/**
 * Loads the user's earlier sign-up. If the response has no `showMessStatus`, there is no earlier sign-up. In
 * this case, use only the pupil's name from the response.
 */
export const getStuNonEnroll = (body: { enrollType: string; batchNo?: string }) =>
  load<EarlierSignUp | null>('/erp/third/auth/nonstuenroll/getStuNonEnroll', body)

export const getStuTransferNonEnroll = (body: { enrollType: string }) =>
  load<EarlierSignUp | null>('/erp/third//auth/transfernonstuenroll/getStuNonEnroll', body)

/** Returns the primary schools. (The service calls them "child schools".) */
export const getAllNonEnrollChildSchoolList = (query: SchoolQuery) =>
  get<EnrollSchool[] | null>(withQuery('/erp/third/auth/nonstuenroll/getAllNonEnrollChildSchoolList', query))

export const getAllNonEnrollMiddleSchoolList = (query: SchoolQuery) =>
  get<MiddleSchoolList | null>(
    withQuery('/erp/third/auth/nonstuenroll/getAllNonEnrollMiddleSchoolList', query),
  )

/** Returns the primary schools for a transfer. */
export const getAllNonTransferEnrollChildSchoolList = (query: SchoolQuery) =>
  get<EnrollSchool[] | null>(
    withQuery('/erp/third/auth/transfernonstuenroll/getAllNonTransferEnrollChildSchoolList', query),
  )

export const getAllNonTransferEnrollMiddleSchoolList = (query: SchoolQuery) =>
  get<MiddleSchoolList | null>(
    withQuery('/erp/third/auth/transfernonstuenroll/getAllNonTransferEnrollMiddleSchoolList', query),
  )

export const getSamplepicByPictype = (pictureType: string) =>
  get<SamplepicInfo>(address`/erp/third/auth/nongovementsamplepic/getSamplepicByPictype/${pictureType}`)

interface SavedSignUp {
  /** If the id is missing, the server creates a new sign-up. */
  id?: string | null
}

export const saveStuEnrollApply = (signUp: SavedSignUp) =>
  change<SaveResponse>('/erp/third/auth/nonstuenroll/saveStuEnrollApply', signUp, {
    again: signUp.id ? 'same' : 'copies',
  })

export const saveStuTransferEnrollApply = (signUp: SavedSignUp) =>
  change<SaveResponse>('/erp/third//auth/transfernonstuenroll/saveStuTransferEnrollApply', signUp, {
    again: signUp.id ? 'same' : 'copies',
  })

export const getAdmitResult = (planType: string) =>
  get<AdmitResult>(address`/erp/third/auth/nonenroll/getAdmitResult/${planType}`)

export const getTransferAdmitResult = (planType: string) =>
  get<AdmitResult>(address`/erp/third/auth/transferenroll/getAdmitResult/${planType}`)

/** Returns the date as a text, which is displayed unchanged. */
export const getCheckInEndTime = (batchNo: string, planType: string) =>
  get<string>(address`/erp/third/auth/nontime/getCheckInEndTime/${batchNo}/${planType}`)

export const getTransferCheckInEndTime = (planType: string) =>
  get<string>(address`/erp/third/auth/nongovementtransfertime/getCheckInEndTime/${planType}`)

/** Saves the parent's confirmation that the admitted pupil will attend the school. */
export const stuResultconfirm = (resultId: string) =>
  change('/erp/third/auth/nongovementadmit/stuResultconfirm', { resultId }, { again: 'refused' })

/** Like `stuResultconfirm`, but for a transfer. No page calls this function yet. */
export const transferStuResultconfirm = (resultId: string) =>
  change('/erp/third/auth/transferadmit/stuResultconfirm', { resultId }, { again: 'refused' })
