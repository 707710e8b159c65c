import { computed, onScopeDispose, shallowRef, toRaw, watch } from 'vue'
import { hasSameContent } from '@/common/clone'
import { isInnerTable, isShownRow, numberRows, type Row } from '../../core/rows'
import type { RowOrigin } from '../types'
import { createLiveRow, type LiveRow, type RowPlace } from './liveRow'

interface Entry {
  data: Row
  index: number
}

/** What a copy of a row still has in common with it. An inner row's `index` is the one that we last gave it. */
const markOf = ({ id, businessId, index }: Row) => id || businessId || index

function takeFrom<Key>(rows: Set<LiveRow>, keyOf: (data: Row) => Key) {
  const byKey = new Map([...rows].map((row) => [keyOf(toRaw(row.data)), row]))
  return ({ data }: Entry) => {
    const key = keyOf(toRaw(data))
    const row = key === undefined ? undefined : byKey.get(key)
    return row && rows.delete(row) ? row : undefined
  }
}

/** Writes only what differs: a copy of an unchanged list or record would be a change to its cell. */
function takeOver(row: Row, copy: Row) {
  for (const model of Object.keys(row)) if (!(model in copy)) delete row[model]
  for (const [model, value] of Object.entries(copy))
    if (!hasSameContent(row[model], value)) row[model] = value
}

/** Keeps one live row for each shown row of a table's value, whoever changes the list. */
export function followRows(place: RowPlace) {
  const { table } = place
  const rows = shallowRef<readonly LiveRow[]>([])
  const entries = computed(() =>
    (table.value as unknown[]).flatMap((data, index) => (isShownRow(data) ? [{ data, index }] : [])),
  )
  let followed: Entry[] | undefined

  /**
   * `origin` is given by whoever knows that the new entries are new rows. Without it they may be copies of
   * the present ones, as `setData` makes them: these live on, with their focus, messages and open requests.
   */
  function follow(origin?: RowOrigin) {
    if (followed === entries.value) return
    followed = entries.value
    const left = new Set(rows.value)
    const same = followed.map(takeFrom(left, (data) => data))
    const takeOriginal = origin ? undefined : takeFrom(left, markOf)
    const kept = followed.map((entry, at) => same[at] ?? takeOriginal?.(entry))
    left.forEach((row) => row.end())
    const list = table.value as unknown[]
    if (isInnerTable(table.widget)) numberRows(list)

    rows.value = followed.map(({ data, index }, at) => {
      const row = kept[at]
      if (!row) return createLiveRow(place, data, index, origin ?? {})
      if (!same[at]) takeOver(row.data, data)
      list[index] = row.data
      row.index = index
      return row
    })
  }

  watch(entries, () => follow())
  onScopeDispose(() => rows.value.forEach((row) => row.end()))
  return { rows, follow }
}
