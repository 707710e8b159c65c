import { computed, ref } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { queryItemDetailsById } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetItemDetails } from '@/quorixMobile/foundation/types/work'

const TARGET = '2'

export type ItemChange = Pick<TargetItemDetails, 'leaderList' | 'partyList'> & {
  attr?: Partial<TargetItemDetails['attr']>
}

/**
 * Loads one item, immediately. This state only belongs to that item: to show another one, create new
 * components.
 */
export function useTargetItem(itemId: string) {
  const { value, failure, reload } = useLoad(
    async (): Promise<TargetItemDetails> => (await queryItemDetailsById(itemId)).data ?? {},
  )

  const changes = ref(0)

  /**
   * Shows a change that the server has saved, and then reloads the item, because the server may have changed
   * other attributes, too.
   */
  function change({ attr, ...people }: ItemChange) {
    changes.value++
    value.value = { ...value.value, ...people, attr: { itemId, ...value.value?.attr, ...attr } }
    return reload()
  }

  return {
    itemId,
    base: computed(() => value.value?.base),
    attr: computed(() => value.value?.attr),
    leaderList: computed(() => value.value?.leaderList ?? []),
    partyList: computed(() => value.value?.partyList ?? []),
    /** False for an item that only groups other items. It has no attributes that the user can change. */
    isTarget: computed(() => value.value?.base?.itemType === TARGET),
    failure,
    isLoaded: computed(() => value.value !== undefined),
    /** Increases with every change of the item, including changes of its links to other items. */
    changes,
    change,
    reload,
  }
}
