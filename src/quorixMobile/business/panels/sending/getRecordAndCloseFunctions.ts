import { isCancelled } from '@/common/http/failure'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { EmbeddedFormProps } from './hostProps'

/**
 * Returns the record of a form, and the functions that close the form. They work in the same way for a panel,
 * for a page, and for a form that was opened by a configured button.
 */
export function getRecordAndCloseFunctions(props: EmbeddedFormProps) {
  /**
   * True if the result of the request is unknown, so that the new entry may exist. When the user leaves, the
   * caller must then reload its list, as after a successful save.
   */
  let mayExist = false

  function finish() {
    if (props.saveCallback) return props.saveCallback()
    props.onRefresh?.()
    props.onClose?.()
  }

  return {
    route: props.instantRoute || props.objectParam?.instantRoute || ANY_ROUTE,
    businessId: props.businessId || props.objectParam?.businessId || '',
    leave: () => (mayExist ? finish() : (props.goBack ?? props.onClose)?.()),
    finish,
    /** Must wrap the request that adds an entry. Remembers whether the result of this request is unknown. */
    adding: <Answer>(answer: Promise<Answer>) =>
      answer.catch((error: unknown) => {
        mayExist ||= isCancelled(error)
        throw error
      }),
  }
}
