import { phoneSized } from '../driver/browser'
import type { GatewayState } from '../sweep/switchedBackend'
import { SMALL_SCREEN, type Visit } from '../sweep/visit'

export interface Shot {
  state: string
  width: number
  picture: Buffer
}

/**
 * The state with working gateways must come last. Otherwise, a page could store data, and still show them in
 * the screenshots with failing gateways.
 */
const states: [name: string, gateways: GatewayState][] = [
  ['failed', 'down'],
  ['slow', 'slow'],
  ['full', 'up'],
]

/**
 * Takes screenshots of an entry in every state and with both widths. In the result, the state in which all
 * gateways work comes first. A page that sends no request to a gateway is only shown in this state.
 */
export async function takeShots(visit: Visit): Promise<Shot[]> {
  const { screen } = visit.phone
  const shots: Shot[] = []
  for (const [state, gateways] of states) {
    const take = async (width: number) => ({ state, width, picture: await screen.screenshot() })
    await screen.setViewportSize(phoneSized.viewport)
    await visit.open(gateways)
    if (state !== 'full' && !visit.hasAskedGateway()) continue
    const usual = await take(phoneSized.viewport.width)
    await screen.setViewportSize(SMALL_SCREEN)
    await visit.settle({ mayBeUnfinished: true })
    shots.unshift(usual, await take(SMALL_SCREEN.width))
  }
  return shots
}
