// Measures how long it takes until the page with the user's business cards shows its first screen: with 30
// cards, compared with 3.
import type { ResponseEnvelope } from '@/common/types/envelope'
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

/** The third card. Three cards fill the first screen. */
const THIRD_FACE = '.card-item:nth-of-type(3) .face .wqms-view-item'

/**
 * Runs in the page. Changes the server's response, so that it contains `count` copies of the same business
 * card.
 */
function repeatCard(count: number) {
  const send = window.fetch.bind(window)
  window.fetch = async (request, init) => {
    const response = await send(request, init)
    if (typeof request !== 'string' || !request.endsWith('queryMyEnterpriseCardDetailsList')) return response
    const answer = (await response.json()) as ResponseEnvelope<{ personalCardId?: string }[]>
    const card = answer.data.find(({ personalCardId }) => personalCardId)
    const data = Array.from({ length: count }, (_, index) => ({ ...card, personalCardId: `card-${index}` }))
    return Response.json({ ...answer, data })
  }
}

export default async function measureCards(device: Device, rounds: number): Promise<Figure[]> {
  const open = (count: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.addInitScript(repeatCard, count)
      return timeToContent(page, THIRD_FACE, () => page.goto(pageUrl('quorixMobile', '/nativeload/card')))
    })
  const { many, few } = await takeTurns(rounds, { many: open(30), few: open(3) })
  return [{ name: 'First screen of 30 cards / of 3', ours: many, against: few, goal: 1.5 }]
}
