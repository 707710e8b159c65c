import { computed, ref, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { queryWorkMenuListByCategoryId } from '../../api/workCategoryApi'
import type { WorkCategory, WorkMenu } from '../../types/category'

export interface MenuGroup {
  categoryId: string
  categoryName: string
  menuList: WorkMenu[]
  /** True while the menus of this category are loading. */
  isLoading: boolean
}

/**
 * Loads categories and their sub-categories, each with its menus, as one flat list. The list grows step by
 * step: when the menus of a category have loaded, its sub-categories are added at the end.
 */
export function useMenuGroups(
  request: () => Promise<{ data?: WorkCategory[] | null }>,
  isTopCategoryShown: (category: WorkCategory) => boolean = () => true,
) {
  /** All categories of the top level, including those that `isTopCategoryShown` leaves out. */
  const categories = shallowRef<WorkCategory[]>()
  const groups = ref<MenuGroup[]>([])
  const failure = shallowRef<unknown>()
  const hasFailed = computed(() => failure.value !== undefined)
  const latest = useLatest()

  async function load() {
    const isLatest = latest.start()
    categories.value = undefined
    groups.value = []
    failure.value = undefined

    function fail(error: unknown) {
      logUnlessShown(error)
      if (isLatest()) failure.value = error
    }

    async function addGroup({ categoryId, categoryName, childrenList }: WorkCategory) {
      const index = groups.value.push({ categoryId, categoryName, menuList: [], isLoading: true }) - 1
      const answer = await queryWorkMenuListByCategoryId(categoryId).catch(fail)
      if (!isLatest()) return
      groups.value[index] = { categoryId, categoryName, menuList: answer?.data ?? [], isLoading: false }
      if (answer) addGroups(childrenList ?? [])
    }

    function addGroups(added: WorkCategory[]) {
      for (const category of added) void addGroup(category)
    }

    const answer = await request().catch(fail)
    if (!answer || !isLatest()) return
    categories.value = answer.data ?? []
    addGroups(categories.value.filter(isTopCategoryShown))
  }

  const isLoading = computed(() => !categories.value && !hasFailed.value)
  return { categories, groups, isLoading, hasFailed, failure, load }
}

export type MenuGroups = ReturnType<typeof useMenuGroups>
