import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { addLabel, getLabelList } from '../api/businessLabelApi'
import type { BusinessLabel } from '../types/query'

/** The labels under which users file a menu's records. */
export function useListLabels(menuId: string, route: () => string) {
  const labels = shallowRef<BusinessLabel[]>([])
  const state = ref<'pending' | 'loaded' | 'failed'>('pending')

  /** Labels only ever join at the end, so each keeps its place whichever answer comes first. */
  function append(more: BusinessLabel[]) {
    const known = new Set(labels.value.map(({ labelId }) => labelId))
    labels.value = [...labels.value, ...more.filter(({ labelId }) => !known.has(labelId))]
  }

  async function load() {
    state.value = 'pending'
    try {
      append((await getLabelList(route(), menuId)).data ?? [])
      state.value = 'loaded'
    } catch (error) {
      alreadyShown(error)
      state.value = 'failed'
    }
  }

  async function add(labelName: string) {
    const { data: labelId } = await addLabel(route(), { menuId, labelName })
    append([{ labelId, labelName }])
  }

  return {
    labels,
    /** Tells a menu without labels from one whose labels did not come. */
    state: computed(() => state.value),
    load,
    add,
  }
}
