// Measures how long a list of records needs until it appears, compared with a page of the same module that
// loads no data. Also compares the sign-in screen with the smallest possible app (`bench/bare/`).
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { listUrl, pageUrl } from '../pages'

export const ownPages = ['bare']

export default async function measureStarts(device: Device, rounds: number): Promise<Figure[]> {
  const time = (url: string, selector: string) => () =>
    device.inFreshPage(SLOWDOWN, (page) => timeToContent(page, selector, () => page.goto(url)))

  const { listFrame, list, emptyPage, signIn, bareApp } = await takeTurns(rounds, {
    listFrame: time(listUrl('menu-customer'), '.record-list'),
    list: time(listUrl('menu-customer'), '.record-card'),
    emptyPage: time(pageUrl('quorixMobile', '/404'), '.status-view'),
    signIn: time(pageUrl('main'), 'input[type=password]'),
    bareApp: time(pageUrl('bare'), 'input[type=password]'),
  })
  return [
    { name: 'First frame of a list / empty page', ours: listFrame, against: emptyPage, goal: 1.5 },
    // This goal is higher, because the records only appear after two rounds of requests. The app does not
    // store the rows of the last visit to show them earlier, because they might remain on the phone after the
    // user has signed out.
    { name: 'First records of a list / empty page', ours: list, against: emptyPage, goal: 1.75 },
    { name: 'Sign-in screen / bare app', ours: signIn, against: bareApp, goal: 1.1 },
  ]
}
