import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { EmbeddedFormProps } from './hostProps'

/** The record of a form and its two ways out, whichever kind of host has opened it. */
export const formHost = (props: EmbeddedFormProps) => ({
  route: props.instantRoute || props.objectParam?.instantRoute || ANY_ROUTE,
  businessId: props.businessId || props.objectParam?.businessId || '',
  leave: () => (props.goBack ?? props.onClose)?.(),
  finish: () => {
    if (props.saveCallback) return props.saveCallback()
    props.onRefresh?.()
    props.onClose?.()
  },
})
