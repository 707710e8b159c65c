import { computed, shallowReactive, shallowRef } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import type { RelatedMenuPage } from '../types/record'

/** Its own keys are reactive: a panel folds it with `showUp`, and changes its records by assigning a new page. */
export interface HeldMenuPage extends RelatedMenuPage {
  /** Folded. */
  showUp: boolean
}

/** The backend's search finds a new record only after this time. */
export const INDEXING_MS = 800

export const hasRecords = ({ businessPage }: RelatedMenuPage) => Number(businessPage?.total) > 0

/** Menus with their first records. A reload replaces only the pages: a menu keeps its place and is never taken away. */
export function useMenuPages(
  request: () => Promise<{ data?: RelatedMenuPage[] | null }>,
  isShown: (menu: RelatedMenuPage) => boolean = () => true,
) {
  const held = shallowRef<HeldMenuPage[]>([])
  const answer = useWholeList<RelatedMenuPage>(request, (): void => answer.rows.value.forEach(merge))

  function merge(fresh: RelatedMenuPage) {
    const known = held.value.find(({ menuId }) => menuId === fresh.menuId)
    if (known) known.businessPage = fresh.businessPage
    else held.value = [...held.value, shallowReactive({ ...fresh, showUp: false })]
  }

  const menus = computed(() => held.value.filter(isShown))
  const { state, failure, reload } = answer
  return { menus, total: computed(() => menus.value.length), state, failure, reload }
}
