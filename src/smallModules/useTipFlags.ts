import { shallowRef } from 'vue'
import { readJsonRecord } from '@/common/json'
import { askShell } from './nativeHelper'

/** Which first-use tips the user has closed: "0" hides one. Those unknown here belong to other screens. */
export type TipFlags = Partial<Record<'homeTip' | 'fastTip' | 'organTip' | 'moreTip', '0' | '1'>>

const readFlags = async () => readJsonRecord<TipFlags>(await askShell('example', { keyStr: 'example_to_ui' }))

/** The shell keeps one record of flags a user. `untilKnown` holds until it has given a readable answer. */
export function useTipFlags(untilKnown: TipFlags = {}) {
  const flags = shallowRef(untilKnown)
  let changed: TipFlags = {}
  void readFlags().then((stored) => {
    if (stored) flags.value = { ...stored, ...changed }
  })

  /** Other pages write into the same record, so it is read again before every change. */
  async function change(changes: TipFlags) {
    changed = { ...changed, ...changes }
    flags.value = { ...flags.value, ...changes }
    const stored = await readFlags()
    void askShell('example', { keyStr: 'example_save', query: { ...stored, ...changed } })
  }

  return {
    flags,
    shows: (tip: keyof TipFlags) => flags.value[tip] !== '0',
    change,
  }
}
