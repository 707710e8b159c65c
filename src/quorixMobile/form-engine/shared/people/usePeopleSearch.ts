import { useTypedSearch } from '@/common/use/useTypedSearch'
import { useAppStore } from '../../../foundation/store/appStore'
import { searchUser } from '../../runtime/api/peopleApi'

/** Finds the unit's people by name as the user types. */
export function usePeopleSearch(businessUrl: string) {
  const store = useAppStore()
  return useTypedSearch({
    find: async (keyword) => (await searchUser(businessUrl, store.userInfo?.identityId, keyword)).data,
  })
}
