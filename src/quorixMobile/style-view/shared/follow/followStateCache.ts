import { defineStore } from 'pinia'
import { reactive } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { shareAnswers } from '@/common/http/shareAnswers'
import { addFocus, cancelFocus, whetherHasFocus } from '@/quorixMobile/foundation/api/enterpriseFollowApi'

/** Which units the user follows: one answer for all widgets of all style pages in this web view. */
export const useFollowStateCache = defineStore('followStateCache', () => {
  /** A unit is missing until its first check has ended. */
  const followed = reactive(new Map<string, boolean>())
  const saving = reactive(new Set<string>())
  /** By unit, the newest check under way. */
  const checks = new Map<string, object>()
  const askOnce = shareAnswers()
  /** The server has said so. A failed check only shows as "not followed", and is asked again. */
  const certain = new Set<string>()

  function settle(enterpriseId: string, isFollowed: boolean) {
    certain.add(enterpriseId)
    followed.set(enterpriseId, isFollowed)
  }

  /** `isAgain`: the user may have changed it elsewhere. */
  async function getFollowState(enterpriseId: string, isAgain = false): Promise<void> {
    if (saving.has(enterpriseId)) return
    if (!isAgain && (certain.has(enterpriseId) || checks.has(enterpriseId))) return
    certain.delete(enterpriseId)
    const check = askOnce(enterpriseId, () => whetherHasFocus(enterpriseId))
    checks.set(enterpriseId, check)
    const answer = await check.catch(alreadyShown)
    if (checks.get(enterpriseId) !== check) return
    checks.delete(enterpriseId)
    // What the user did meanwhile is newer than this answer.
    if (certain.has(enterpriseId)) return
    if (answer) settle(enterpriseId, answer.data === true)
    else if (!followed.has(enterpriseId)) followed.set(enterpriseId, false)
  }

  async function save(enterpriseId: string, isFollowed: boolean): Promise<void> {
    if (saving.has(enterpriseId)) return
    saving.add(enterpriseId)
    const answer = await (isFollowed ? addFocus : cancelFocus)(enterpriseId).catch(alreadyShown)
    saving.delete(enterpriseId)
    if (answer) settle(enterpriseId, isFollowed)
  }

  return {
    followed,
    saving,
    getFollowState,
    addFollow: (enterpriseId: string) => save(enterpriseId, true),
    cancelFollow: (enterpriseId: string) => save(enterpriseId, false),
  }
})
