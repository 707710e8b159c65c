// The tree of work categories, and the menus bound to each.
import { address } from '@/common/http/address'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { WorkCategory, WorkMenu } from '../types/category'

const { get, post } = businessRequest

const categories = (operation: string) =>
  post<WorkCategory[] | null>(`/basic/auth/work/category/${operation}`)

/** With the kind "message": the categories of the work that a message can be turned into. */
export const queryWorkAssembleCategoryList = (kind?: string) =>
  categories(kind === 'message' ? 'findWorkCategoryTreeForMessage' : 'queryWorkAssembleCategoryList')

export const findWorkCategoryTree = () => categories('findWorkCategoryTree')

export const queryWorkMenuListByCategoryId = (categoryId: string) =>
  get<WorkMenu[] | null>(address`/basic/auth/work/relation/queryMenuListByCategoryId/${categoryId}`)

/** The kinds of work that a task can be of, in two levels. They have no menus. */
export const findWorkTaskCategoryTree = () =>
  post<WorkCategory[] | null>('/basic/auth/wqspenterpriseworktaskcategory/findWorkTaskCategoryTree')

/** The categories of work results, and the menus that hold those of one category. */
export const findWorkAchievementCategoryTree = () =>
  post<WorkCategory[] | null>('/basic/auth/work/achievement/category/findWorkAchievementCategoryTree')

export const queryResultMenuList = (categoryId: string) =>
  get<WorkMenu[] | null>(
    address`/basic/auth/work/achievement/relation/queryMenuListByCategoryId/${categoryId}`,
  )
