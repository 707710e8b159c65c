import { toastFailure } from '@/common/ui/toast'
import { isExplained } from './clients'

/** Says what has failed (`text`) and, if the server has given one, the reason. */
export const toastRefusal = (text: string, failure: unknown): void =>
  toastFailure(isExplained(failure) && failure.message ? `${text}：${failure.message}` : text)
