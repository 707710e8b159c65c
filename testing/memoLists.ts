// Reads the rows of the memo list, the search and the batch list.
import { expect } from 'vitest'
import { eventually } from './screen'

const rows = () => [...document.querySelectorAll<HTMLElement>('.memo-row')]

export const memoTitles = (): (string | undefined)[] =>
  rows().map((row) => row.querySelector('.title')?.textContent)

export const seeMemoCount = (count: number): Promise<void> =>
  eventually(() => expect(memoTitles()).toHaveLength(count))

export function memoRow(title: string): HTMLElement {
  const found = rows().find((row) => row.textContent.includes(title))
  if (!found) throw new Error(`No row says "${title}" among: ${memoTitles().join(', ')}`)
  return found
}
