// Reads and taps the work collection as a user would. The work collection is a list of tasks, targets,
// records and conversations.
import { flushPromises } from '@vue/test-utils'
import { expect } from 'vitest'
import type { WorkAssembleQuery } from '@/quorixMobile/foundation/types/work'
import type { prepareMainModule } from './mainModule'
import { eventually, tap, typeInto } from './screen'

export const CENTRE = '/workmanager/workrecueillir'

const cards = () => [...document.querySelectorAll<HTMLElement>('article.collection-card')]
const titles = () => cards().map((card) => card.getAttribute('aria-label'))

/** Taps the button with this text or label inside an element. Waits if the element is not displayed yet. */
async function tapIn(place: () => Element | null | undefined, text: string) {
  const button = await eventually(() => {
    const found = [...(place()?.querySelectorAll('button') ?? [])].find(
      (candidate) => candidate.textContent.includes(text) || candidate.getAttribute('aria-label') === text,
    )
    if (!found) throw new Error(`No button says "${text}" there.`)
    return found
  })
  button.click()
  await flushPromises()
}

const cardOf = (title: string) => cards().find((card) => card.getAttribute('aria-label') === title)

export const centre = {
  titles,
  cardOf,
  seeRows: (count: number) => eventually(() => expect(cards()).toHaveLength(count)),
  search: (keyword: string) => typeInto('请输入标题关键词', keyword),
  tapTab: (label: string) => tapIn(() => document.querySelector('[role=tablist]'), label),
  tapStatus: (name: string) => tapIn(() => document.querySelector('.status-ticks'), name),
  tapInStrip: (text: string) => tapIn(() => document.querySelector('.pinned-strip'), text),
  tapInSheet: (text: string) => tapIn(() => document.querySelector('.more-opt'), text),
  /** Taps the button with this text in a card. If `text` is omitted, taps the card itself. */
  tapCard: (title: string, text = title) => tapIn(() => cardOf(title), text),
  shownTab: () => document.querySelector('[role=tab][aria-selected=true]')?.textContent.trim(),

  async scrollToEnd() {
    document.querySelector('main')?.dispatchEvent(new Event('scroll'))
    await tap('加载更多')
  },

  /** Returns the requests for the list so far. The requests for the pinned items are left out. */
  queries: ({ backend }: ReturnType<typeof prepareMainModule>) =>
    backend
      .requestsTo('queryWorkAssembleForPage')
      .map(({ body }) => body as WorkAssembleQuery)
      .filter(({ quickFilter }) => quickFilter !== '003'),
}
