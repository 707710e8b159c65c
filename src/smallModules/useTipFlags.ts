import { shallowRef } from 'vue'
import { readJsonRecord } from '@/common/json'
import { askShell } from './nativeHelper'

/**
 * Says which tips for new users are hidden. "0" means that the user has closed the tip. The shell stores
 * these flags in a record that may also contain flags of other screens.
 */
export type TipFlags = Partial<Record<'homeTip' | 'fastTip' | 'organTip' | 'moreTip', '0' | '1'>>

const readFlags = async () => readJsonRecord<TipFlags>(await askShell('example', { keyStr: 'example_to_ui' }))

/**
 * Loads and changes the tip flags, which the shell stores in one record for each user. Until the shell has
 * returned this record, the flags in `flagsUntilLoaded` are used.
 */
export function useTipFlags(flagsUntilLoaded: TipFlags = {}) {
  const flags = shallowRef(flagsUntilLoaded)
  let changed: TipFlags = {}
  void readFlags().then((stored) => {
    if (stored) flags.value = { ...stored, ...changed }
  })

  /**
   * Changes flags. The stored record is loaded again before every change, because other pages also write to
   * it.
   */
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
