// The friends that users have in the alumni directory, and the applications to become friends.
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
  /** "1" while the other user has not decided yet, "2" afterwards. */
  friendStatus: string
}

const OWNER = 'user-zhaolei'

/**
 * The beginnings of the friends' names. They test how a page sorts friends by letter: characters with several
 * pronunciations (曾, 单, 解), a Latin name, and a number.
 */
const friendNames = ['曾', '单', '解', 'Bob', '9', '丁', '金', '欧阳', '沈']

export const directoryFriendships = (): DirectoryFriendship[] => {
  const members = alumni()
  const named = (start: string) => members.find(({ name }) => name.startsWith(start))
  const friends = friendNames.flatMap((start) => named(start) ?? []).map(({ userId }) => userId)
  // The account of "user-gone" no longer exists.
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
