import { alreadyShown } from '@/common/http/failure'
import type { PreparedRule } from '../core/types'

export const STILL_LOADING = '的相关信息还在加载，请稍后再试'
export const NOT_LOADED = '的相关信息没有取到，请重试'

/**
 * What a choice brings into other fields once the server has answered. A save that went without it would store a
 * person beside the telephone number of the one before. So it waits, asks again for what did not come, and is
 * refused without it.
 */
export function createBroughtAlong(
  waitFor: (request: Promise<unknown>) => void,
  withdraw: (source: object) => void,
) {
  const source = {}
  let wanted: { ask: () => Promise<unknown>; isAsking: boolean } | undefined

  function send(now: NonNullable<typeof wanted>) {
    now.isAsking = true
    const answered = now.ask().then(
      () => now === wanted && want(undefined),
      (error: unknown) => {
        alreadyShown(error)
        now.isAsking = false
      },
    )
    waitFor(answered)
  }

  /** For another choice. Without a question it brings nothing. */
  function want(ask: (() => Promise<unknown>) | undefined) {
    if (wanted) withdraw(source)
    wanted = ask && { ask, isAsking: false }
    if (wanted) send(wanted)
  }

  const refusal: PreparedRule = {
    trigger: 'save',
    source,
    validator: (_, __, answer) => answer(wanted && (wanted.isAsking ? STILL_LOADING : NOT_LOADED)),
  }

  return {
    want,
    retry: () => wanted && !wanted.isAsking && send(wanted),
    rules: () => (wanted ? [refusal] : []),
  }
}
