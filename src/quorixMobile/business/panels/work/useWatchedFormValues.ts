import { shallowRef, watch } from 'vue'
import { clone } from '@/common/clone'
import { isRecord, readJsonList } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * How long the user must stop typing before the reports or tasks for the new form values are loaded. Without
 * this delay, every key press would send a request.
 */
const SETTLE_MS = 300

/**
 * Returns the values of some form fields, and updates them when the user edits these fields. `componentArgs`
 * is a JSON text with the keys of the fields. `source` returns the current values of the whole form, or
 * undefined if there is no form at the moment.
 */
export function useWatchedFormValues(
  componentArgs: string | undefined,
  source: () => FieldValues | undefined,
) {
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
