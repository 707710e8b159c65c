import { isCancelled } from '../http/failure'
import { ifThere } from '../http/settle'

/**
 * For a page that adds a record. When the answer got lost, the record may exist: the next try looks for it first, with
 * what was sent, and hands it to `store`, which then changes that one. Where nobody may look, it is sent again.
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
      // So ends what `creates` something.
      if (isCancelled(error)) lost = { form }
      throw error
    } finally {
      isUnderWay = false
    }
  }

  /** Whoever leaves without an answer finds out where such records are shown. */
  const mayExist = () => isUnderWay || lost !== undefined
  return { addOnce, mayExist }
}
