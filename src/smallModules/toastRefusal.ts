import { FinalFailure } from '@/common/http/failure'
import { toastFailure } from '@/common/ui/toast'
import { isExplained } from './clients'

/** Says what has failed (`text`) and, if it is known, the reason. */
export function toastRefusal(text: string, failure: unknown): void {
  const hasReason = isExplained(failure) || failure instanceof FinalFailure
  toastFailure(hasReason && failure.message ? `${text}：${failure.message}` : text)
}
