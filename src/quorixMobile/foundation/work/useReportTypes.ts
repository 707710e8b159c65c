import { computed, ref, shallowReactive } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLoad } from '@/common/use/useLoad'
import { findReportCategoryList, queryMenuListByCategoryId } from '../api/taskStatisticApi'
import type { ReportType } from './useReportPages'

type Types = ReportType[] | 'loading' | { failure: unknown }

/**
 * Loads the report categories of the unit, and the report types of the selected category. The category
 * `firstCategoryId` is selected at first. If it does not exist, the first category is selected.
 */
export function useReportTypes(firstCategoryId?: string) {
  const activeId = ref<string>()
  const typesById = shallowReactive(new Map<string, Types>())

  /** Selects a category. Loads its report types if none are known yet. */
  async function activate(categoryId: string) {
    activeId.value = categoryId
    const known = typesById.get(categoryId)
    if (known === 'loading' || (Array.isArray(known) && known.length)) return
    typesById.set(categoryId, 'loading')
    try {
      const menus = (await queryMenuListByCategoryId(categoryId)).data ?? []
      const types = menus.map(({ menuId, menuName }) => ({ menuId, menuName, categoryId }))
      typesById.set(categoryId, types)
    } catch (error) {
      logUnlessShown(error)
      typesById.set(categoryId, { failure: error })
    }
  }

  const categories = useLoad(async () => {
    const list = (await findReportCategoryList()).data ?? []
    const first = list.find(({ categoryId }) => categoryId === firstCategoryId) ?? list[0]
    if (first) void activate(first.categoryId)
    return list
  })

  const types = computed((): Types => {
    if (categories.failure.value) return { failure: categories.failure.value }
    if (!categories.value.value) return 'loading'
    return typesById.get(activeId.value ?? '') ?? []
  })

  const retry = () => void (activeId.value ? activate(activeId.value) : categories.reload())

  return { categories: categories.value, activeId, types, activate, retry }
}
