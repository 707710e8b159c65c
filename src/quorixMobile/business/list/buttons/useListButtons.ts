import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { getButtonForList } from '@/quorixMobile/foundation/api/businessButtonApi'
import type { ListTabs } from '@/quorixMobile/foundation/records/useListTabs'
import type { ListButtonSet } from '@/quorixMobile/foundation/types/button'
import { invitesToAdd, mayAdd, offeredBatchButtons, offeredTopButtons } from '../listRules'
import type { ListMenu } from '../useListMenu'

/** Which buttons the list offers in its title bar, on its rows and in its batch bar. None until they have come. */
export function useListButtons(menu: ListMenu, tabs: ListTabs) {
  const buttons = shallowRef<ListButtonSet>({})
  const allTop = computed(() => buttons.value.listRT ?? [])
  const hasFailed = ref(false)

  async function load() {
    hasFailed.value = false
    try {
      buttons.value = (await getButtonForList(menu.route.value, menu.id)).data ?? {}
    } catch (error) {
      alreadyShown(error)
      hasFailed.value = true
    }
  }

  return {
    top: computed(() => offeredTopButtons(allTop.value)),
    batch: computed(() => offeredBatchButtons(buttons.value.listBatch ?? [], tabs.selectedCondition.value)),
    hasRowSheet: computed(() =>
      Boolean(buttons.value.listRecord?.some(({ buttonId }) => buttonId === '0000')),
    ),
    mayAdd: computed(() => mayAdd(allTop.value)),
    invitesToAdd: computed(() => invitesToAdd(allTop.value)),
    hasFailed,
    load,
  }
}

export type ListButtons = ReturnType<typeof useListButtons>
