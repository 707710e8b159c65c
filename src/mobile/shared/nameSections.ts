// This file also loads the pinyin dictionary. So import it dynamically while the list is loading, never
// together with a page.
import { firstPinyinCharacter } from '@/common/contacts/firstPinyinCharacter'
import type { Section } from '@/common/ui/indexed/IndexedList.vue'
import { LETTERS, OTHERS } from './letters'

/**
 * Groups rows by the first letter of their name. Within a group, the rows keep their order. Rows whose name
 * does not begin with a letter are at the end.
 */
export function nameSections<Row>(rows: Row[], nameOf: (row: Row) => string | undefined): Section<Row>[] {
  const byLetter = new Map<string, Row[]>([...LETTERS, OTHERS].map((letter) => [letter, []]))
  for (const row of rows)
    (byLetter.get(firstPinyinCharacter(nameOf(row) ?? '')) ?? byLetter.get(OTHERS))?.push(row)
  return [...byLetter].flatMap(([letter, group]) => (group.length ? [{ letter, rows: group }] : []))
}
