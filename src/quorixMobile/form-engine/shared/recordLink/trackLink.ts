import { useLatest } from '@/common/use/useLatest'
import { timeOfResults } from '../../runtime/requestTimes'
import type { Causes, Field } from '../../runtime/types'
import { linkOf } from './linkValue'
import type { TrackedLink } from './types'

/**
 * Returns a function that must be called at the start and whenever the link has changed. It returns the new link, or
 * undefined if the field is empty now. From then on, responses for earlier links are ignored, and a save no longer waits for
 * them.
 */
export function createLinkTracker(field: Field): (causes?: Causes) => TrackedLink | undefined {
  const latest = useLatest()

  return (causes = []) => {
    const isLatest = latest.start()
    field.setFollowUpRequest(undefined)
    const stored = linkOf(field.value)
    if (!stored) return undefined
    // A copy, because a script may change the stored object.
    const link = { ...stored }
    // The field notices a new link only in the next update. Until then, only the comparison shows that the link has changed.
    const isCurrent = () => isLatest() && linkOf(field.value)?.businessId === link.businessId
    // The current time, or the time of the response that has filled in the link.
    const linkedAt = timeOfResults(causes)
    return { link, isCurrent, linkedAt }
  }
}
