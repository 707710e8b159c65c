// Brings the pinyin dictionary along: fetch this file beside the list, never with a page.
import { initialOf } from '@/common/contacts/initialOf'
import type { Section } from '@/common/ui/indexed/IndexedList.vue'
import { LETTERS, OTHERS } from './letters'

/** By the first letter of the name, in the given order. Names without one stand at the end. */
export function nameSections<Row>(rows: Row[], nameOf: (row: Row) => string | undefined): Section<Row>[] {
  const byLetter = new Map<string, Row[]>([...LETTERS, OTHERS].map((letter) => [letter, []]))
  for (const row of rows) (byLetter.get(initialOf(nameOf(row) ?? '')) ?? byLetter.get(OTHERS))?.push(row)
  return [...byLetter].flatMap(([letter, group]) => (group.length ? [{ letter, rows: group }] : []))
}
