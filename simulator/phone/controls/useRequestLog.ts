import { onScopeDispose, shallowRef } from 'vue'
import { controls, type ListedRequest } from '../shell/controls'

const POLL_MS = 1000

/** The requests that the gateways received lately, while `isWanted` says so. */
export function useRequestLog(isWanted: () => boolean) {
  const requests = shallowRef<ListedRequest[]>([])
  async function load() {
    // The development server is away while it restarts.
    if (isWanted()) requests.value = await controls.requests().catch(() => requests.value)
  }
  const timer = setInterval(() => void load(), POLL_MS)
  onScopeDispose(() => clearInterval(timer))
  return { requests, load }
}
