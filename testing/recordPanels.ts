import { expect } from 'vitest'
import { eventually } from './screen'

/** Finds a panel by its heading, in the area below a record's detail that shows related data. */
export function detailPanelOnScreen(title: string): {
  rows: () => string[]
  text: () => string
  seeRows: (count: number) => Promise<void>
  tap: (text: string) => Promise<void>
} {
  const find = () => document.querySelector<HTMLElement>(`.panel-card[aria-label="${title}"]`)
  const rows = () => [...(find()?.querySelectorAll('.panel-row') ?? [])].map((row) => row.textContent)

  return {
    rows,
    text: () => find()?.textContent ?? '',
    seeRows: (count: number) => eventually(() => expect(rows()).toHaveLength(count)),
    /** Taps the button whose text begins with `text`. */
    async tap(text: string) {
      const button = await eventually(() => {
        const buttons = [...(find()?.querySelectorAll('button') ?? [])]
        const found = buttons.findLast((candidate) => candidate.textContent.trim().startsWith(text))
        if (!found) throw new Error(`No button of "${title}" says "${text}".`)
        return found
      })
      button.click()
    },
  }
}
