import { FIXED_CATEGORIES, type WorkCategory } from '../types/category'

/** The category id that stands for all categories. */
export const ALL_CATEGORIES = 'all'

/**
 * Returns whether a category contains all work of one kind, such as all tasks. Such a category has no menus.
 */
export const isFixedCategory = ({ categoryId }: WorkCategory) => FIXED_CATEGORIES.includes(categoryId)
