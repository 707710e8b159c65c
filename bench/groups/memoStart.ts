// Measures how long the memo module needs until it shows its month, compared with the smallest possible app
// (`bench/bare/`).
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

export const ownPages = ['bare']

export default async function measureMemoStart(device: Device, rounds: number): Promise<Figure[]> {
  const time = (url: string, selector: string) => () =>
    device.inFreshPage(SLOWDOWN, (page) => timeToContent(page, selector, () => page.goto(url)))

  const { home, bareApp } = await takeTurns(rounds, {
    home: time(pageUrl('memorandum', `/daycalendar/${encodeURIComponent(device.token)}`), '.mu-day-button'),
    bareApp: time(pageUrl('bare'), 'input[type=password]'),
  })
  return [{ name: 'First frame of the memo home / bare app', ours: home, against: bareApp, goal: 1.3 }]
}
