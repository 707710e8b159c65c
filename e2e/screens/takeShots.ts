import { phoneSized } from '../driver/browser'
import type { GatewayState } from '../sweep/switchedBackend'
import { SMALL_SCREEN, type Visit } from '../sweep/visit'

export interface Shot {
  state: string
  width: number
  picture: Buffer
}

/** Full comes last: after it a page could live on what it has stored. */
const states: [name: string, gateways: GatewayState][] = [
  ['failed', 'down'],
  ['slow', 'slow'],
  ['full', 'up'],
]

/** An entry in every state and at both widths, full first. One that asks no gateway has only that state. */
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
