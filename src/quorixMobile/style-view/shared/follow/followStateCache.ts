import { defineStore } from 'pinia'
import { reactive } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { shareEqualRequestsPerTick } from '@/common/http/shareEqualRequestsPerTick'
import { addFocus, cancelFocus, whetherHasFocus } from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

function createFollowStateCache() {
  /** Whether each unit is followed. A unit has no entry until its first check has ended. */
  const followed = reactive(new Map<string, boolean>())
  const saving = reactive(new Set<string>())
  /** The newest pending check of each unit, by unit id. */
  const checks = new Map<string, object>()
  const askOnce = shareEqualRequestsPerTick()

  /**
   * Checks whether the user follows a unit. If `isAgain` is set, a known state is checked again, because the
   * user may have changed it on another page.
   */
  async function getFollowState(enterpriseId: string, isAgain = false): Promise<void> {
    if (saving.has(enterpriseId)) return
    if (!isAgain && (followed.has(enterpriseId) || checks.has(enterpriseId))) return
    const check = askOnce(enterpriseId, () => whetherHasFocus(enterpriseId))
    checks.set(enterpriseId, check)
    const answer = await check.catch(logUnlessShown)
    if (checks.get(enterpriseId) !== check) return
    checks.delete(enterpriseId)
    // A failed check does not replace a known state.
    if (answer || !followed.has(enterpriseId)) followed.set(enterpriseId, answer?.data === true)
  }

  async function save(enterpriseId: string, isFollowed: boolean): Promise<void> {
    if (saving.has(enterpriseId)) return
    saving.add(enterpriseId)
    // The response to a pending check would be outdated, so it is ignored.
    checks.delete(enterpriseId)
    const answer = await (isFollowed ? addFocus : cancelFocus)(enterpriseId).catch(logUnlessShown)
    saving.delete(enterpriseId)
    if (answer) followed.set(enterpriseId, isFollowed)
  }

  return {
    followed,
    saving,
    getFollowState,
    addFollow: (enterpriseId: string) => save(enterpriseId, true),
    cancelFollow: (enterpriseId: string) => save(enterpriseId, false),
  }
}

/**
 * Stores which units the user follows. All widgets on all style pages in this web view share this state. Each
 * user has a store of their own, because the native app keeps the home page open when another user signs in.
 */
export const useFollowStateCache = () =>
  defineStore(`followStateCache/${useAppStore().userInfo?.identityId}`, createFollowStateCache)()
