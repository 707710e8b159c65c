// Loads and saves which items of a style page the user has shown or hidden.
import { businessRequest } from '@/quorixMobile/foundation/http/clients'

const { load, change } = businessRequest
const businessType = 'H5_STYLE'

/** Returns for each item whether it is shown. The keys are the names of the items (their `model`). */
export const queryItemStates = (styleId: string) =>
  load<Record<string, unknown> | null>('/basic/auth/personal/configqueryPersonalConfig', {
    businessId: styleId,
    businessType,
  })

export const saveItemState = (styleId: string, model: string, isShown: boolean) =>
  change(
    '/basic/auth/personal/addPersonalConfig',
    {
      businessId: styleId,
      businessType,
      businessKey: model,
      businessValue: isShown,
    },
    { again: 'same' },
  )
