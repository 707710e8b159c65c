// Reads and taps a list of records as a user would.
import { flushPromises } from '@vue/test-utils'
import { expect } from 'vitest'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import type { prepareMainModule } from './mainModule'
import { eventually } from './screen'

export const listPath = (menuId: string): string => `/nativeload/application/list/index/${menuId}`

const rows = () => [...document.querySelectorAll<HTMLElement>('.record-row')]

export const listOnScreen = {
  rows,
  titles: () => rows().map((row) => row.querySelector('h3')?.textContent),
  seeRows: (count: number) => eventually(() => expect(rows()).toHaveLength(count)),

  /** Taps a tab of the list. Searches only the tabs for the name, because a card may show the same text. */
  async tapTab(name: string) {
    const tabs = [...document.querySelectorAll<HTMLElement>('.list-tabs [role=tab]')]
    tabs.find((tab) => tab.textContent.trim() === name)?.click()
    await flushPromises()
  },

  /** Taps the card of a row. If `text` is given, taps the button in this row that has this text or label. */
  async tapRow(index: number, text?: string) {
    const target = await eventually(() => {
      const found = [...(rows()[index]?.querySelectorAll<HTMLElement>(text ? 'button' : 'h3') ?? [])].find(
        (part) => !text || part.textContent.trim() === text || part.getAttribute('aria-label') === text,
      )
      if (!found) throw new Error(`Row ${index} has no "${text ?? 'card'}".`)
      return found
    })
    target.click()
    await flushPromises()
  },

  async search(keyword: string) {
    const box = document.querySelector('input[type=search]') as HTMLInputElement
    box.value = keyword
    box.dispatchEvent(new Event('input'))
    await flushPromises()
    box.form?.dispatchEvent(new Event('submit'))
    await flushPromises()
  },
}

/** Returns the bodies of all record queries so far. */
export const queriesOf = ({ backend }: ReturnType<typeof prepareMainModule>): BusinessListQuery[] =>
  backend.requestsTo('/es/query').map(({ body }) => body as BusinessListQuery)
