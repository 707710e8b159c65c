import { shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { dataOf } from '@/shell/read/useReading'
import { queryPersonalBusinessEnterprise, type PersonalBusinessRecord } from '../../api/creationApi'

/** The centre that the user may already have. Nobody has two, so whoever creates one must `wait` for the answer. */
export function useOwnCentre() {
  const centre = shallowRef<PersonalBusinessRecord>()

  async function ask() {
    centre.value = dataOf(await queryPersonalBusinessEnterprise()) ?? undefined
    return centre.value
  }

  let answer = ask()
  answer.catch(alreadyShown)

  /** Asks again after a failure, and fails if that fails, too. */
  const wait = () => (answer = answer.catch(ask))
  return { centre, wait }
}
