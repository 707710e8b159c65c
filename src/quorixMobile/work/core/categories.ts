import { FIXED_CATEGORIES, type WorkCategory } from '../types/category'

/** Used in place of a category id, and means all categories. */
export const ALL_CATEGORIES = 'all'

/**
 * Returns whether a category contains all work of one kind, such as all tasks, and therefore has no menus.
 */
export const isFixedCategory = ({ categoryId }: WorkCategory) => FIXED_CATEGORIES.includes(categoryId)
