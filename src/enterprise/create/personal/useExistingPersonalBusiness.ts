import { shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { ifThere } from '@/common/http/sendOrConfirmDone'
import { dataOf } from '@/smallModules/read/useReading'
import { queryPersonalBusinessEnterprise, type PersonalBusinessRecord } from '../../api/creationApi'

/**
 * Loads the user's business centre (a unit for one person). A user can have only one, so call `find` before
 * you create a new business centre.
 */
export function useExistingPersonalBusiness() {
  const centre = shallowRef<PersonalBusinessRecord>()

  async function ask() {
    centre.value = dataOf(await queryPersonalBusinessEnterprise()) ?? undefined
    return centre.value
  }

  ask().catch(logUnlessShown)

  /**
   * Resolves with the user's business centre, or with undefined if there is none or the server refuses the
   * request. Rejects if the result is unknown, for example because no response arrived.
   * Always sends a new request, because an attempt to create a business centre may have succeeded although it
   * seemed to fail.
   */
  const find = () => ifThere(ask())

  return { centre, find }
}
