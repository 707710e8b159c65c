import { shallowRef } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import type { WorkCategory } from '../../types/category'
import type { CategorySource } from './categorySources'

/**
 * Loads the menus of the category that the user has selected. If the user selects another category meanwhile,
 * the response for the earlier one is ignored.
 */
export function useSelectedCategoryMenus(source: CategorySource, onMenusLoaded?: () => void) {
  const category = shallowRef<WorkCategory>()
  const menus = useWholeList(() => source.menus(category.value?.categoryId ?? ''), onMenusLoaded)

  function showMenusOf(shown?: WorkCategory) {
    if (shown?.categoryId !== category.value?.categoryId) menus.clear()
    category.value = shown
    if (shown) void menus.reload()
  }

  return { category, menus, showMenusOf }
}
