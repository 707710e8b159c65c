import { TransportFailure } from '../../http/failure'
import { useBusy } from '../../use/useBusy'
import { toast } from '../toast'
import { whileSending } from './loading'

/**
 * `whileSending` for what must not happen twice. It goes on when the user no longer waits for it, and until it ends
 * another try is turned away: that rejects like one that was cancelled.
 */
export function useOneSending() {
  const { busy, run } = useBusy()

  async function send<T>(work: () => Promise<T>, message?: string): Promise<T> {
    if (busy.value) {
      toast('上次提交还没有结果，请稍候')
      throw new TransportFailure('cancelled', 'The earlier sending goes on')
    }
    return whileSending(() => run(work) as Promise<T>, message)
  }

  return { busy, send }
}
