import { readJsonRecord, withoutUnset } from '@/common/json'
import type { OrganUserRecord } from '@/common/types/organs'
import { memberRows, nameFields, isChoiceField, type ChoiceField } from '../form/memberRows'

/**
 * What the list of new members keeps of each: for every row of the form its value, and under the same key with "Name"
 * the text that it shows. So a job title is `postIdName` there, and `postName` in a record.
 */
export type MemberInfo = Partial<Record<string, string>>

/** The form as it was left the last time. The name and the number are the list's own: they may have changed since. */
export function memberOfInfo(
  targetQuery: string | undefined,
  userName: string,
  mobile: string,
): OrganUserRecord {
  const info = withoutUnset(readJsonRecord<MemberInfo>(targetQuery)) ?? {}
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

/** Takes over who the person is, but not where: the organisation is that of the list. */
export function withDataOf(
  member: OrganUserRecord,
  same: OrganUserRecord,
  nameOf: (field: ChoiceField, value?: string) => string | undefined,
): OrganUserRecord {
  const { userName, mobile, idCard, userSex, email, postType, postId } = same
  return {
    ...member,
    ...{ userName, mobile, idCard, userSex, email, postType, postId },
    userSexName: nameOf('userSex', userSex?.toString()) ?? same.userSexName,
    postTypeName: nameOf('postType', postType) ?? same.postTypeName,
    postName: nameOf('postId', postId) ?? same.postName,
  }
}
