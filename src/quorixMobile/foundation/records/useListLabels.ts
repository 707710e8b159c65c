import { shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { addLabel, getLabelList } from '../api/businessLabelApi'
import type { BusinessLabel } from '../types/query'
import { createNameAdder } from './createNameAdder'

/** Loads the labels with which users group the records of a menu, and adds new labels. */
export function useListLabels(menuId: string, route: () => string) {
  const labels = shallowRef<BusinessLabel[]>([])
  /** The reason if loading has failed. `labels` is then empty, as for a menu without labels. */
  const failure = shallowRef<unknown>()

  /**
   * Adds new labels at the end of the list, and skips labels that are already in the list. So the index of a
   * label never changes, and the selected tab stays selected.
   */
  function append(more: BusinessLabel[]) {
    const known = new Set(labels.value.map(({ labelId }) => labelId))
    labels.value = [...labels.value, ...more.filter(({ labelId }) => !known.has(labelId))]
  }

  async function load() {
    failure.value = undefined
    try {
      append((await getLabelList(route(), menuId)).data ?? [])
    } catch (error) {
      logUnlessShown(error)
      failure.value = error
    }
  }

  const create = createNameAdder<BusinessLabel>(
    async (name) => (await getLabelList(route(), menuId)).data?.find(({ labelName }) => labelName === name),
    async (labelName) => ({ labelId: (await addLabel(route(), { menuId, labelName })).data, labelName }),
  )
  const add = async (labelName: string) => append([await create(labelName)])

  return { labels, failure, load, add }
}
