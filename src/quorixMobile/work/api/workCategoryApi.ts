// Requests for the tree of work categories, and for the menus of each category.
import { address } from '@/common/http/address'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { WorkCategory, WorkMenu } from '../types/category'

const { get, load } = businessRequest

const categories = (operation: string) =>
  load<WorkCategory[] | null>(`/basic/auth/work/category/${operation}`)

/**
 * Loads the work categories. If `kind` is "message", only loads the categories in which the user can create
 * work from a chat message.
 */
export const queryWorkAssembleCategoryList = (kind?: string) =>
  categories(kind === 'message' ? 'findWorkCategoryTreeForMessage' : 'queryWorkAssembleCategoryList')

export const findWorkCategoryTree = () => categories('findWorkCategoryTree')

export const queryWorkMenuListByCategoryId = (categoryId: string) =>
  get<WorkMenu[] | null>(address`/basic/auth/work/relation/queryMenuListByCategoryId/${categoryId}`)

/** Loads the categories of tasks, in two levels. These categories have no menus. */
export const findWorkTaskCategoryTree = () =>
  load<WorkCategory[] | null>('/basic/auth/wqspenterpriseworktaskcategory/findWorkTaskCategoryTree')

/** Loads the categories of work results. `queryResultMenuList` loads the menus of one category. */
export const findWorkAchievementCategoryTree = () =>
  load<WorkCategory[] | null>('/basic/auth/work/achievement/category/findWorkAchievementCategoryTree')

export const queryResultMenuList = (resultCategoryId: string) =>
  get<WorkMenu[] | null>(
    address`/basic/auth/work/achievement/relation/queryMenuListByCategoryId/${resultCategoryId}`,
  )
