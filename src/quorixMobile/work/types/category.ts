/**
 * The ids of the three fixed categories: all tasks, all target items and all messages. Unlike other
 * categories, these three are not divided into menus.
 */
export const TASK_CATEGORY = 'TASK_CATEGORY_0001'
export const NODE_CATEGORY = 'NODE_CATEGORY_0001'
export const MESSAGE_CATEGORY = 'MESSAGE_CATEGORY_0001'

export const FIXED_CATEGORIES = [TASK_CATEGORY, NODE_CATEGORY, MESSAGE_CATEGORY]

export interface WorkCategory {
  categoryId: string
  categoryName: string
  childrenList?: WorkCategory[] | null
}

/** The category id that stands for all categories. */
export const ALL_CATEGORIES = 'all'

/**
 * Returns whether a category contains all work of one kind, such as all tasks. Such a category has no menus.
 */
export const isFixedCategory = ({ categoryId }: WorkCategory) => FIXED_CATEGORIES.includes(categoryId)

export interface WorkMenu {
  menuId: string
  menuName: string
  /** The id of the menu's category. */
  workCategory?: string
  workCategoryName?: string
}
