import { computed, onScopeDispose, shallowReactive, watch } from 'vue'
import { isTrustedGateway } from '../../http/trustedGateways'
import { tabStorage } from '../../session/tabStorage'

/** Of the framed pages on show, those that have the user's token in their address. */
const holders = shallowReactive(new Set<object>())

function holdsToken(address: string): boolean {
  // Every module leaves it there.
  const token = tabStorage.get('Personal-Token')
  // A web view without storage does not tell: there any page may have it.
  return !token || address.includes(token) || address.includes(encodeURIComponent(token))
}

/** A page of ours on a gateway that somebody has framed has the token too: a scene, which may be anyone's, hands it out. */
const isFramedOnGateway = () => window.parent !== window && isTrustedGateway(location.href)

/** Whether a page with the user's token is on show beside the framed page at this address. */
export function useTokenBeside(address: () => string) {
  const own = {}
  watch(address, (next) => (holdsToken(next) ? holders.add(own) : holders.delete(own)), {
    immediate: true,
    flush: 'sync',
  })
  onScopeDispose(() => holders.delete(own))
  return computed(() => isFramedOnGateway() || holders.size > (holders.has(own) ? 1 : 0))
}
