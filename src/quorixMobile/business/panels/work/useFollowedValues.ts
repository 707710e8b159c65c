import { shallowRef, watch } from 'vue'
import { clone } from '@/common/clone'
import { isRecord, readJsonList } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/** Every change costs the component its requests, and a followed field may be one that is typed into. */
const SETTLE_MS = 300

/**
 * The values of the fields that `componentArgs` names, for one work component. `source` is asked anew each time,
 * because a host's form comes and goes.
 */
export function useFollowedValues(componentArgs: string | undefined, source: () => FieldValues | undefined) {
  const keys = (readJsonList(componentArgs) ?? []).filter(isRecord).map(({ key }) => String(key))

  function read(): FieldValues {
    const all = source()
    return Object.fromEntries(keys.map((key) => [key, all?.[key] ?? '']))
  }

  const values = shallowRef(clone(read()))
  watch(
    () => JSON.stringify(read()),
    (text, _, onCleanup) => {
      if (text === JSON.stringify(values.value)) return
      const timer = setTimeout(() => (values.value = clone(read())), SETTLE_MS)
      onCleanup(() => clearTimeout(timer))
    },
  )
  return values
}
