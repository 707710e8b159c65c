import { isCancelled } from '@/common/http/failure'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { EmbeddedFormProps } from './hostProps'

/**
 * Returns the record of a form, and the functions that close the form. The form may be in a panel, on its own
 * page, or opened by a button that an administrator has configured.
 */
export function getRecordIdAndExits(props: EmbeddedFormProps) {
  /**
   * True if we do not know whether the server has created the new entry. When the user leaves the form, the
   * caller then reloads its list, as after a successful save.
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
    /** Wraps the request that adds an entry, and remembers whether its result is unknown. */
    adding: <Answer>(answer: Promise<Answer>) =>
      answer.catch((error: unknown) => {
        mayExist ||= isCancelled(error)
        throw error
      }),
  }
}
