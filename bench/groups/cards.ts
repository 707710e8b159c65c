import type { Page, Route } from 'playwright-core'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { pageUrl } from '../buildPages'
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'

/** As many as fill the first screen. */
const THIRD_FACE = '.card:nth-of-type(3) .face .wqms-view-item'

type Rows = { personalCardId?: string }[]

/** Gives the user the same card in so many units. */
const answerWith = (count: number) => async (route: Route) => {
  const response = await route.fetch()
  const answer = (await response.json()) as ResponseEnvelope<Rows>
  const card = answer.data.find(({ personalCardId }) => personalCardId)
  const data = Array.from({ length: count }, (_, index) => ({ ...card, personalCardId: `card-${index}` }))
  await route.fulfill({ response, json: { ...answer, data } })
}

export default async function measureCards(device: Device, rounds: number): Promise<Figure[]> {
  const open = (count: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page: Page) => {
      await page.route('**/queryMyEnterpriseCardDetailsList', answerWith(count))
      return timeToContent(page, THIRD_FACE, () => page.goto(pageUrl('quorixMobile', '/nativeload/card')))
    })
  const { many, few } = await takeTurns(rounds, { many: open(30), few: open(3) })
  return [{ name: 'First screen of 30 cards / of 3', ours: many, against: few, goal: 1.5 }]
}
