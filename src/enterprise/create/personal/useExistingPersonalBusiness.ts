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

  let first: ReturnType<typeof ask> | undefined = ask()
  first.catch(logUnlessShown)

  /**
   * Resolves with the user's business centre. Resolves with undefined if the user has none, or if the server
   * refuses the request. Rejects after a server error or without a response, because it is then unknown
   * whether the user has a business centre.
   * The first call uses the request that was sent when the page opened. Every later call sends a new request:
   * an earlier attempt to create a business centre may have succeeded although it seemed to fail.
   */
  function find() {
    const answer = ifThere(first?.catch(ask) ?? ask())
    first = undefined
    return answer
  }

  return { centre, find }
}
