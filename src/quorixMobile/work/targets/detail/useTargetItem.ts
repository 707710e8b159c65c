import { computed, ref } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { queryItemDetailsById } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetItemDetails } from '@/quorixMobile/foundation/types/work'

const TARGET = '2'

export type ItemChange = Pick<TargetItemDetails, 'leaderList' | 'partyList'> & {
  attr?: Partial<TargetItemDetails['attr']>
}

/** One item, loaded at once. Whatever shows it belongs to this item alone: another one gets views of its own. */
export function useTargetItem(itemId: string) {
  const { value, failure, reload } = useLoad(
    async (): Promise<TargetItemDetails> => (await queryItemDetailsById(itemId)).data ?? {},
  )

  const changes = ref(0)

  /** A change that the server has confirmed shows at once; what else it has changed comes with the reload. */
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
    /** A plain node only groups others: it has nothing to change. */
    isTarget: computed(() => value.value?.base?.itemType === TARGET),
    failure,
    isLoaded: computed(() => value.value !== undefined),
    /** Goes up with each change, also of its bindings. */
    changes,
    change,
    reload,
  }
}
