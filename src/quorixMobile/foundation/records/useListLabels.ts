import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { addLabel, getLabelList } from '../api/businessLabelApi'
import type { BusinessLabel } from '../types/query'
import { useNewLabel } from './useNewLabel'

/** The labels under which users file a menu's records. */
export function useListLabels(menuId: string, route: () => string) {
  const labels = shallowRef<BusinessLabel[]>([])
  const state = ref<'pending' | 'loaded' | 'failed'>('pending')
  const failure = shallowRef<unknown>()

  /** Labels only ever join at the end, so each keeps its place whichever answer comes first. */
  function append(more: BusinessLabel[]) {
    const known = new Set(labels.value.map(({ labelId }) => labelId))
    labels.value = [...labels.value, ...more.filter(({ labelId }) => !known.has(labelId))]
  }

  async function load() {
    state.value = 'pending'
    failure.value = undefined
    try {
      append((await getLabelList(route(), menuId)).data ?? [])
      state.value = 'loaded'
    } catch (error) {
      alreadyShown(error)
      failure.value = error
      state.value = 'failed'
    }
  }

  const create = useNewLabel({
    known: () => labels.value,
    list: () => getLabelList(route(), menuId),
    create: (labelName) => addLabel(route(), { menuId, labelName }),
  })
  const add = async (labelName: string) => append([await create(labelName)])

  return {
    labels,
    /** Tells a menu without labels from one whose labels did not come. */
    state: computed(() => state.value),
    failure,
    load,
    add,
  }
}
