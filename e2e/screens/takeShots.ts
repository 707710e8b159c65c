import { phoneSized } from '../driver/browser'
import type { GatewayState } from '../sweep/switchedBackend'
import { SMALL_SCREEN, type Visit } from '../sweep/visit'

export interface Shot {
  state: string
  width: number
  picture: Buffer
}

/**
 * Screenshots are taken with a failing server, with a slow server and with a working server, in this order.
 * The working server must come last. Otherwise, the page could store its data, and still show this data when
 * the server fails.
 */
const states: [name: string, gateways: GatewayState][] = [
  ['failed', 'down'],
  ['slow', 'slow'],
  ['full', 'up'],
]

/**
 * Takes screenshots of a page in every state and with two screen widths. Returns the screenshots with a
 * working server first. If the page sends no request to a server, only these screenshots are taken.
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
