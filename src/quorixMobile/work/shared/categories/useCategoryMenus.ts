import { shallowRef } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import type { WorkCategory } from '../../types/category'
import type { CategorySource } from './categorySources'

/** The menus of the category that was shown last. A late answer for an earlier one is dropped. */
export function useCategoryMenus(source: CategorySource, onLoaded?: () => void) {
  const category = shallowRef<WorkCategory>()
  const menus = useWholeList(() => source.menus(category.value?.categoryId ?? ''), onLoaded)

  function showMenusOf(shown?: WorkCategory) {
    if (shown?.categoryId !== category.value?.categoryId) menus.clear()
    category.value = shown
    if (shown) void menus.reload()
  }

  return { category, menus, showMenusOf }
}
