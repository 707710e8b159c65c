// The requests that load the categories for a category picker, and the menus of each category.
import {
  findWorkAchievementCategoryTree,
  findWorkCategoryTree,
  queryResultMenuList,
  queryWorkAssembleCategoryList,
  queryWorkMenuListByCategoryId,
} from '../../api/workCategoryApi'
import {
  isFixedCategory,
  MESSAGE_CATEGORY,
  NODE_CATEGORY,
  type WorkCategory,
  type WorkMenu,
} from '../../types/category'

export interface CategorySource {
  categories: () => Promise<{ data?: WorkCategory[] | null }>
  menus: (categoryId: string) => Promise<{ data?: WorkMenu[] | null }>
  /**
   * By default, `CategoryTree` chooses a menu automatically if there is only one category with a single menu.
   * Set this flag if the user must always tap the menu.
   */
  waitsForTap?: boolean
}

/** What the user has chosen in a picker: a menu with the name of its category, or only a category. */
export type CategoryEntry = Partial<WorkMenu> & Partial<WorkCategory>

/** A menu, together with the category in which the user has chosen it. */
export type ChosenMenu = WorkMenu & WorkCategory

/**
 * Returns whether the user can add work of this category in the picker. Target items and messages are left
 * out, because they are created elsewhere.
 */
const canBeAdded = ({ categoryId }: WorkCategory) => ![NODE_CATEGORY, MESSAGE_CATEGORY].includes(categoryId)

export const collectionCategories = (addedFrom?: string): CategorySource => ({
  categories: async () => ({
    data: (await queryWorkAssembleCategoryList(addedFrom)).data?.filter(canBeAdded),
  }),
  menus: queryWorkMenuListByCategoryId,
})

export const targetCategories = (addedFrom?: string): CategorySource => ({
  categories: () =>
    addedFrom === 'message' ? queryWorkAssembleCategoryList(addedFrom) : findWorkCategoryTree(),
  menus: queryWorkMenuListByCategoryId,
})

/**
 * Loads the categories for the picker of existing work items. The picker shows the items of one menu. So
 * categories without menus are left out: tasks, target items and messages.
 */
export const existingItemCategories = (): CategorySource => ({
  categories: async () => ({
    data: (await findWorkCategoryTree()).data?.filter((category) => !isFixedCategory(category)),
  }),
  menus: queryWorkMenuListByCategoryId,
})

export const resultCategories = (): CategorySource => ({
  categories: findWorkAchievementCategoryTree,
  menus: queryResultMenuList,
  waitsForTap: true,
})
