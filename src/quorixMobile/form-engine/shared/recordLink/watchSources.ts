import { shallowRef, watch } from 'vue'
import type { Field } from '../../runtime/types'
import { linkOf } from './linkValue'
import { keyTextOf, sourcesAround, sourcesOf } from './listQuery'
import type { RecordLinkOptions } from './types'

/**
 * Calls `onOutdated` when a field that a `changeClear` filter reads is no longer what it was at the time of linking.
 * Gives the function that says "it is linked now".
 */
export function initCustomWatch(
  field: Field,
  filterData: RecordLinkOptions['filterData'],
  onOutdated: () => void,
) {
  if (!Object.values(filterData ?? {}).some((filter) => filter?.changeClear)) return () => undefined
  const { form } = field

  function sources() {
    const filter = filterData?.[linkOf(field.value)?.menuId ?? '']
    return filter?.changeClear ? sourcesOf(filter, sourcesAround(field)) : []
  }

  const snapshot = () => ({
    businessId: linkOf(field.value)?.businessId,
    loadCount: form.loadCount,
    keys: JSON.stringify(sources().map(keyTextOf)),
  })
  const atLinking = shallowRef(snapshot())
  const noteLinked = () => void (atLinking.value = snapshot())

  function isOutdated() {
    const [then, now] = [atLinking.value, snapshot()]
    // A link that comes together with its sources belongs to them.
    if (now.businessId !== then.businessId || now.loadCount !== then.loadCount) return false
    return now.keys !== then.keys && !sources().some(({ widget }) => widget === form.typedField?.widget)
  }

  watch(() => form.loadCount, noteLinked)
  watch(isOutdated, (outdated) => {
    if (!outdated) return
    onOutdated()
    noteLinked()
  })
  return noteLinked
}
