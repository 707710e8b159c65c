import { isCancelled } from '../http/failure'
import { ifThere } from '../http/sendOrConfirmDone'

/**
 * Prevents a page from adding the same record twice. If the response to a save was lost, the record may
 * exist. So the next attempt first uses `find` to search for what was sent. If the record is found, `store`
 * gets it, and should change it instead of adding another one. If the server does not let this user search,
 * the record is sent again.
 */
export function useAddedOnce<Form, Found>(find: (lost: Form) => Promise<Found | null | undefined>) {
  let lost: { form: Form } | undefined
  let found: Found | null | undefined
  let isUnderWay = false

  async function addOnce<Answer>(
    form: Form,
    store: (found: Found | null | undefined) => Promise<Answer>,
  ): Promise<Answer> {
    if (lost) found ??= await ifThere(find(lost.form))
    isUnderWay = true
    try {
      return await store(found)
    } catch (error) {
      // A request that `creates` something fails as cancelled if its response was lost.
      if (isCancelled(error)) lost = { form }
      throw error
    } finally {
      isUnderWay = false
    }
  }

  /**
   * Returns whether the record may exist although no response has confirmed it. If the user then leaves the
   * page, the list with such records must be reloaded, to show whether it was added.
   */
  const mayExist = () => isUnderWay || lost !== undefined
  return { addOnce, mayExist }
}
