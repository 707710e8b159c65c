// The record that a parent fills in and the server stores: flat, and all texts. Its keys are the server's.
import type { LoginInfo } from '@/common/types/user'
import type { DictEntry } from '../../foundation/api/systemApi'
import { birthDayIn } from './identityNumber'
import type { FamilyName } from './plans'
import { textCodes } from './textCodes'

const commonFields = [
  'studentName',
  'nativePlace',
  'auditStatus',
  'auditComment',
  'studentSex',
  'studentSexName',
  'studentCardType',
  'districtId',
  'districtName',
  'graduateSchoolName',
  'enrollSchoolId',
  'enrollSchoolName',
  'idCard',
  'studentCode',
  'contactNumber',
  'fatherName',
  'fatherCardType',
  'fatherCardTypeName',
  'fatherIdCard',
  'custodyOneRelationType',
  'fatherKinshipDescription',
  'motherName',
  'motherCardType',
  'motherCardTypeName',
  'motherIdCard',
  'custodyTwoRelationType',
  'motherKinshipDescription',
  'guardianFileId',
  'houseCertificateAddress',
  'houseOwnType',
  'houseOwnTypeName',
  'houseOwnPropertyType',
  'houseOwnPropertyTypeName',
  'houseOwnUserCardType',
  'houseOwnUserIdCard',
  'houseCertificateUserName',
  'houseOwnRelationType',
  'houseOwnNo',
  'houseOwnNoType',
  'houseCertificateFileId',
  'idCardFileId',
  'nativePlaceFileId',
  'studentTerritoryType',
  'rantContractNo',
  'rantUserName',
  'rantUserCardType',
  'rantUserIdCard',
  'rantContractAddress',
  'liveCardFileId',
] as const

const transferFields = [
  'schoolGradeId',
  'enrollSchoolGradeId',
  'jiangchengEduStatus',
  'jiangchengEduStatusName',
  'oldSchoolName',
  'oldSchoolGradeName',
  'enrollSchoolGradeName',
] as const

/** A new record lacks these; the server gets no key for them until something has written them. */
type LaterField =
  | 'id'
  | 'birthDay'
  | 'studentCardTypeName'
  | 'studentArea'
  | 'studentAreaName'
  | 'custodyOneRelationTypeName'
  | 'custodyTwoRelationTypeName'
  | 'houseOwnUserCardTypeName'
  | 'houseOwnRelationTypeName'
  | 'houseOwnNoTypeName'
  | 'studentTerritoryTypeName'
  | 'rantUserCardTypeName'

export type FieldName = (typeof commonFields)[number] | (typeof transferFields)[number] | LaterField

/** `null` comes from the server. */
export type SignUp = Partial<Record<FieldName, string | null>>

/** What the server answers to the question for an earlier sign-up. */
export type EarlierSignUp = SignUp & {
  /** There is one, and this is it. Otherwise only the pupil's name is of use. */
  showMessStatus?: boolean
}

export function newSignUp(family: FamilyName): SignUp {
  const fields = family === 'transfer' ? [...commonFields, ...transferFields] : commonFields
  return Object.fromEntries(fields.map((field) => [field, '']))
}

export const RESIDENT_CARD = '1'

const birthDayOf = (idCard?: string | null, idCardType?: string | null) =>
  idCardType === RESIDENT_CARD ? birthDayIn(idCard ?? '') : undefined

/** It stands in the pupil's number, so that nobody has to pick it. */
export const hasKnownBirthDay = ({ idCard, studentCardType, birthDay }: SignUp) =>
  Boolean(birthDay) && birthDay === birthDayOf(idCard, studentCardType)

/** What the form starts with: the earlier sign-up, or a new one with what the account says about the pupil. */
export function startingSignUp(
  family: FamilyName,
  answer: EarlierSignUp,
  { idCard = '', idCardType = '', mobile = '' }: LoginInfo,
  cardTypes: DictEntry[],
): SignUp {
  if (answer.showMessStatus) return { ...textCodes(answer), birthDay: answer.birthDay?.split(' ')[0] }
  return {
    ...newSignUp(family),
    studentName: answer.studentName ?? '',
    idCard,
    contactNumber: mobile,
    studentCardType: idCardType,
    studentCardTypeName: cardTypes.find(({ value }) => value === idCardType)?.label ?? '',
    birthDay: birthDayOf(idCard, idCardType),
  }
}
