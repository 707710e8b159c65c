import type { ContactSearchConfig, DirectoryQuery } from '@/common/org/nonStaffApi'
import { dataOf } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import {
  queryApplyFriendList,
  queryMyFriendList,
  WAITING,
  type FriendApply,
  type FriendQuery,
} from '../../api/contactFriendApi'
import { queryContactSearchConfig } from '../../api/nonStaffApi'

/**
 * Returns the query that loads the user's friends in a directory. Returns undefined if the server has no
 * settings for this directory. In this case there are no friends to load.
 */
export function friendQuery(
  config: ContactSearchConfig | null | undefined,
  { enterpriseId }: Pick<DirectoryQuery, 'enterpriseId'>,
): FriendQuery | undefined {
  const currentUserId = useModuleStore().userInfo?.userId ?? ''
  if (!config) return undefined
  return { businessCategoryId: config.businessCategoryId, currentEnterpriseId: enterpriseId, currentUserId }
}

export const loadFriendQuery = async ({
  dataSource,
  enterpriseId,
}: DirectoryQuery): Promise<FriendQuery | undefined> =>
  friendQuery(dataOf(await queryContactSearchConfig({ dataSource, enterpriseId })), { enterpriseId })

export const readFriends = async (query: FriendQuery | undefined) =>
  (query && dataOf(await queryMyFriendList(query))) || []

export const readApplies = async (
  query: FriendQuery | undefined,
  options?: Parameters<typeof queryApplyFriendList>[1],
): Promise<FriendApply[]> => (query && dataOf(await queryApplyFriendList(query, options))) || []

/**
 * Returns whether a friend request is waiting for the user to accept it. Requests that the user has sent to
 * other people do not count.
 */
export const isOpenApply = (
  { applyUserId, friendStatus }: Pick<FriendApply, 'applyUserId' | 'friendStatus'>,
  userId: string | undefined,
) => applyUserId !== userId && friendStatus === WAITING
