// Reads and edits the rows of a table field. A row is identified by the title that the user sees, such as
// "明细2".
import { flushPromises } from '@vue/test-utils'
import { tap } from './screen'

function rowOf(title: string) {
  const row = document.querySelector<HTMLElement>(`[role=group][aria-label="${title}"]`)
  if (!row) throw new Error(`No row is called "${title}".`)
  return row
}

function cellOf(title: string, column: string) {
  const cell = [...rowOf(title).querySelectorAll<HTMLElement>('.fm-form-item')].find(
    (item) => item.querySelector('.wq-field__label')?.textContent.trim() === column,
  )
  if (!cell) throw new Error(`The row "${title}" has no cell "${column}".`)
  return cell
}

const inputOf = (title: string, column: string) =>
  cellOf(title, column).querySelector('input') as HTMLInputElement

export const rowsOnScreen = {
  cellOf,
  inputOf,
  /** Returns the titles of the rows that are currently rendered. */
  titles: () => [...document.querySelectorAll('.wq-table__title')].map(({ textContent }) => textContent),
  errorOf: (title: string, column: string) =>
    cellOf(title, column).querySelector('.wq-form-item__error')?.textContent ?? '',
  remove: (title: string) => tap(`删除${title}`),

  async type(title: string, column: string, text: string) {
    const input = inputOf(title, column)
    input.focus()
    input.value = text
    input.dispatchEvent(new Event('input', { bubbles: true }))
    await flushPromises()
  },

  /** Selects an entry in the menu of a row. */
  async choose(title: string, entry: string) {
    await tap(`${title}的更多操作`)
    await tap(entry)
  },
}
