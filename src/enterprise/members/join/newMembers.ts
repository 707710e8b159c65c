import type { MemberInfo } from '../details/memberInfo'
import type { ImportedPerson } from '../import/importedPeople'

/** One row of the list of new members. */
export interface MemberDraft {
  /** Of the row, as long as the page lives. */
  key: number
  userName: string
  mobile: string
  /** What the form of a single member has added. */
  info: MemberInfo
}

let lastKey = 0

export const newDraft = (userName = '', mobile = ''): MemberDraft => ({
  key: ++lastKey,
  userName,
  mobile,
  info: {},
})

export const isComplete = ({ userName, mobile }: MemberDraft) => !!userName && !!mobile

/** The last person comes first. */
export const withImported = (drafts: MemberDraft[], people: ImportedPerson[]) => [
  ...people.map(({ username, mobile }) => newDraft(username, mobile)).reverse(),
  ...drafts,
]

export function withInfo(draft: MemberDraft, info: MemberInfo): MemberDraft {
  const { userName = draft.userName, mobile = draft.mobile } = info
  return { ...draft, userName, mobile, info: { ...draft.info, ...info } }
}

/** Empty rows are left out. Nothing, when there is nobody to add, or a number without a name. */
export function batchOf(drafts: MemberDraft[], place: { organId: string; enterpriseId: string }) {
  const filled = drafts.filter(({ userName, mobile }) => userName.trim() || mobile.trim())
  if (!filled.length || filled.some(({ userName }) => !userName.trim())) return undefined
  return filled.map(({ userName, mobile, info }) => ({ ...info, userName, mobile, ...place }))
}
