import { onScopeDispose, shallowRef } from 'vue'
import { controls, type ListedRequest } from '../shell/controls'

const POLL_MS = 1000

/**
 * Loads the latest requests that the gateways have received, again and again while `isWanted` returns true.
 */
export function useRequestLog(isWanted: () => boolean) {
  const requests = shallowRef<ListedRequest[]>([])
  async function load() {
    // While the development server restarts, this request fails. The previous list is then kept.
    if (isWanted()) requests.value = await controls.requests().catch(() => requests.value)
  }
  const timer = setInterval(() => void load(), POLL_MS)
  onScopeDispose(() => clearInterval(timer))
  return { requests, load }
}
