import { readJsonRecord, withoutNullFields } from '@/common/json'
import type { OrganUserRecord } from '@/common/types/organs'
import { memberRows, nameFields, isChoiceField, type ChoiceField } from '../form/memberRows'

/**
 * The details of one person in the list of new members. Each field has a second field with the text that the
 * form shows: `postId` contains the id of a post, and `postIdName` contains its name. (In an
 * `OrganUserRecord`, the name is in `postName`.) For a text field, both contain the same text, for example
 * `userName` and `userNameName`. All these fields are sent when the new member is saved.
 */
export type MemberInfo = Partial<Record<string, string>>

/**
 * Returns the initial values of the form: the details that the user has filled in before. The name and the
 * mobile number come from the list, because the user may have changed them there since.
 */
export function memberOfInfo(
  infoText: string | undefined,
  userName: string,
  mobile: string,
): OrganUserRecord {
  const info = withoutNullFields(readJsonRecord<MemberInfo>(infoText)) ?? {}
  const { idCard, userSex, userSexName, email, organName, postType, postTypeName, postId, postIdName } = info
  return {
    ...{ userName, mobile, idCard, userSex, userSexName, email, organName },
    ...{ postType, postTypeName, postId, postName: postIdName, enterpriseId: info.enterpriseId },
  }
}

export function infoOfMember(member: OrganUserRecord, index: string): MemberInfo {
  const entries = memberRows.flat().flatMap(({ field }) => {
    const value = member[field] ?? ''
    const text = isChoiceField(field) ? (member[nameFields[field]] ?? '') : value
    return [
      [field, value],
      [`${field}Name`, text],
    ]
  })
  return { ...Object.fromEntries(entries), index }
}

/**
 * Copies the data of `existingMember` into the form. The organisation is not copied, because the new members
 * join the organisation that is already in the form.
 */
export function withDataReplacedBy(
  member: OrganUserRecord,
  existingMember: OrganUserRecord,
  nameOf: (field: ChoiceField, value?: string) => string | undefined,
): OrganUserRecord {
  const { userName, mobile, idCard, userSex, email, postType, postId } = existingMember
  return {
    ...member,
    ...{ userName, mobile, idCard, userSex, email, postType, postId },
    userSexName: nameOf('userSex', userSex?.toString()) ?? existingMember.userSexName,
    postTypeName: nameOf('postType', postType) ?? existingMember.postTypeName,
    postName: nameOf('postId', postId) ?? existingMember.postName,
  }
}
