import { FIXED_CATEGORIES, type WorkCategory } from '../types/category'

/** Used instead of a category id if the user has not selected a single category. */
export const ALL_CATEGORIES = 'all'

/**
 * Returns whether a category contains all work of one kind, such as all tasks, and therefore has no menus.
 */
export const isFixedCategory = ({ categoryId }: WorkCategory) => FIXED_CATEGORIES.includes(categoryId)
