import { computed } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { queryItemDetailsById } from '@/quorixMobile/foundation/api/targetApi'

/** One item, loaded at once. Whatever shows it belongs to this item alone: another one gets views of its own. */
export function useTargetItem(itemId: string) {
  const { value, networkType, reload } = useLoad(async () => (await queryItemDetailsById(itemId)).data ?? {})
  const base = computed(() => value.value?.base)
  const attr = computed(() => value.value?.attr)
  return { itemId, value, base, attr, networkType, reload }
}

export type TargetItem = ReturnType<typeof useTargetItem>
