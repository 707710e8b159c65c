import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { EmbeddedFormProps } from './hostProps'

/**
 * Returns the record of a form, and the functions that close the form. The form may be in a panel, on its own
 * page, or opened by a button that an administrator has configured.
 */
export function getRecordIdAndExits(props: EmbeddedFormProps) {
  function finish() {
    if (props.saveCallback) return props.saveCallback()
    props.onRefresh?.()
    props.onClose?.()
  }

  return {
    route: props.instantRoute || props.objectParam?.instantRoute || ANY_ROUTE,
    businessId: props.businessId || props.objectParam?.businessId || '',
    leave: () => (props.goBack ?? props.onClose)?.(),
    finish,
  }
}
