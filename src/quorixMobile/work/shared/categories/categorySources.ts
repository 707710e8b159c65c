// Where a category picker takes its two levels from.
import {
  findWorkAchievementCategoryTree,
  findWorkCategoryTree,
  queryResultMenuList,
  queryWorkAssembleCategoryList,
  queryWorkMenuListByCategoryId,
} from '../../api/workCategoryApi'
import { isFixedCategory } from '../../core/categories'
import { MESSAGE_CATEGORY, NODE_CATEGORY, type WorkCategory, type WorkMenu } from '../../types/category'

export interface CategorySource {
  categories: () => Promise<{ data?: WorkCategory[] | null }>
  menus: (categoryId: string) => Promise<{ data?: WorkMenu[] | null }>
  /** Otherwise a tree chooses the only menu of its only category by itself. */
  waitsForTap?: boolean
}

/** What a picker hands over: a menu with the name of its category, or a category alone. */
export type CategoryEntry = Partial<WorkMenu> & Partial<WorkCategory>

/** A menu, with the category in which it was chosen. */
export type ChosenMenu = WorkMenu & WorkCategory

/** Nodes and messages come into being elsewhere. */
const canBeAdded = ({ categoryId }: WorkCategory) => ![NODE_CATEGORY, MESSAGE_CATEGORY].includes(categoryId)

export const collectionCategories = (type?: string): CategorySource => ({
  categories: async () => ({ data: (await queryWorkAssembleCategoryList(type)).data?.filter(canBeAdded) }),
  menus: queryWorkMenuListByCategoryId,
})

export const targetCategories = (type?: string): CategorySource => ({
  categories: () => (type === 'message' ? queryWorkAssembleCategoryList(type) : findWorkCategoryTree()),
  menus: queryWorkMenuListByCategoryId,
})

/** Tasks, nodes and messages have no work items that something could stem from. */
export const itemCategories = (): CategorySource => ({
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
