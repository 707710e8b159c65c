// The friends that users have in the alumni directory, and who has asked to become one.
import { alumni, type Alumnus } from './members'

export const CATEGORY = 'category-alumni'

export interface DirectoryFriendship {
  businessCategoryId: string
  userId: string
  friendUserId: string
}

export interface DirectoryFriendApply {
  applyId: string
  businessCategoryId: string
  applyUserId: string
  toUserId: string
  /** "1": waiting for an answer. */
  friendStatus: string
}

const OWNER = 'user-zhaolei'

/** Letters that a word's reading would get wrong, a Latin name, a number, and someone whose account is gone. */
const friendNames = ['曾', '单', '解', 'Bob', '9', '丁', '金', '欧阳', '沈']

export const directoryFriendships = (): DirectoryFriendship[] => {
  const members = alumni()
  const named = (start: string) => members.find(({ name }) => name.startsWith(start))
  const friends = friendNames.flatMap((start) => named(start) ?? []).map(({ userId }) => userId)
  return [...friends, 'user-gone'].map((friendUserId) => ({
    businessCategoryId: CATEGORY,
    userId: OWNER,
    friendUserId,
  }))
}

export const directoryApplies = (): DirectoryFriendApply[] => {
  const others = alumni().filter(({ name }) => !friendNames.some((start) => name.startsWith(start)))
  const from = (applicant: Alumnus | undefined, applyId: string, friendStatus = '1') => ({
    applyId,
    businessCategoryId: CATEGORY,
    applyUserId: applicant?.userId ?? '',
    toUserId: OWNER,
    friendStatus,
  })
  return [
    ...others.slice(10, 13).map((one, index) => from(one, `apply-${index + 1}`)),
    from(others[20], 'apply-answered', '2'),
    { ...from(others[30], 'apply-own'), applyUserId: OWNER, toUserId: others[30]?.userId ?? '' },
  ]
}
