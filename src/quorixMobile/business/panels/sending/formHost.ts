import { isCancelled } from '@/common/http/failure'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { EmbeddedFormProps } from './hostProps'

/** The record of a form and its two ways out, whichever kind of host has opened it. */
export function formHost(props: EmbeddedFormProps) {
  /** The answer got lost. Where the host shows such entries, the user finds out, so it has to read them again. */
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
    /** Around the request that adds an entry. */
    adding: <Answer>(answer: Promise<Answer>) =>
      answer.catch((error: unknown) => {
        mayExist ||= isCancelled(error)
        throw error
      }),
  }
}
