import type { OrganUserRecord } from '@/common/types/organs'

/** The picker that a row opens. A row without a picker is a text field. */
export type MemberPicker = 'organ' | 'sex' | 'postType' | 'post'

export interface MemberRow {
  label: string
  field: keyof OrganUserRecord
  placeholder: string
  picker?: MemberPicker
  maxlength?: number
  type?: 'tel'
  required?: boolean
  disabled?: boolean
}

const name: MemberRow = {
  label: '姓名',
  field: 'userName',
  placeholder: '请填写姓名',
  maxlength: 50,
  required: true,
}
const mobile: MemberRow = {
  label: '手机号',
  field: 'mobile',
  placeholder: '请填写手机号',
  maxlength: 20,
  type: 'tel',
}
const sex: MemberRow = { label: '性别', field: 'userSexName', placeholder: '请选择性别', picker: 'sex' }
const idCard: MemberRow = { label: '证件号码', field: 'idCard', placeholder: '请填写证件号码', maxlength: 18 }
const email: MemberRow = { label: '邮箱', field: 'email', placeholder: '请填写邮箱', maxlength: 40 }
const organ: MemberRow = { label: '机构', field: 'organName', placeholder: '请选择机构', picker: 'organ' }
const postType: MemberRow = {
  label: '身份',
  field: 'postTypeName',
  placeholder: '请选择身份',
  picker: 'postType',
}
const post: MemberRow = { label: '职位', field: 'postName', placeholder: '请选择职位', picker: 'post' }

/** The rows of a form. The optional ones are displayed below the required ones. */
export interface MemberRows {
  required: MemberRow[]
  optional: MemberRow[]
}

/**
 * The form for an applicant. The phone number belongs to the applicant's account, so it cannot be changed.
 */
export const applicantRows: MemberRows = {
  required: [
    name,
    { ...mobile, disabled: true },
    { ...organ, placeholder: '请选择所在机构', required: true },
  ],
  optional: [sex, idCard, email, postType],
}

/** The form in which an administrator adds or edits a member. */
export const memberRows: MemberRows = {
  required: [name],
  optional: [sex, mobile, idCard, email, organ, postType, post],
}

/** The names of the sexes. A record stores the index in this list. */
export const SEXES = ['女', '男']
/**
 * Returns the name of a sex: female for code 0, male for code 1. Null and an empty text count as 0, so use
 * `sexNameOf` if the sex may not be set.
 */
export const sexName = (code: unknown): string => SEXES[Number(code)] ?? ''
/** Returns the name of a member's sex, or '' if it is not set. Code 0 is a valid value. */
export const sexNameOf = ({ userSex }: OrganUserRecord): string =>
  userSex === undefined || userSex === null || userSex === '' ? '' : sexName(userSex)
