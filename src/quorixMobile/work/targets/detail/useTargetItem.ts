import { computed, ref } from 'vue'
import { useKeepUpToDate } from '@/common/use/useKeepUpToDate'
import { useLoad } from '@/common/use/useLoad'
import { queryItemDetailsById } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetItemDetails } from '@/quorixMobile/foundation/types/work'

const TARGET = '2'

export type ItemChange = Pick<TargetItemDetails, 'leaderList' | 'partyList'> & {
  attr?: Partial<TargetItemDetails['attr']>
}

/**
 * Loads one item of a target tree. Loading starts immediately. To show another item, create new components,
 * because this state only belongs to a single item.
 */
export function useTargetItem(itemId: string) {
  const { value, failure, reload } = useLoad(
    async (): Promise<TargetItemDetails> => (await queryItemDetailsById(itemId)).data ?? {},
  )

  useKeepUpToDate(reload)

  const changes = ref(0)

  /**
   * Shows a change that the server has saved. Then reloads the item, because the server may have changed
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
    /**
     * False for an item that is only a heading for the items below it. Such an item has no attributes that
     * the user can change.
     */
    isTarget: computed(() => value.value?.base?.itemType === TARGET),
    failure,
    isLoaded: computed(() => value.value !== undefined),
    /** Increases with every change of the item, including changes of its links to other items. */
    changes,
    change,
    reload,
  }
}
