import { FIXED_CATEGORIES, type WorkCategory } from '../types/category'

/** Stands where a category's id would, for no category in particular. */
export const ALL_CATEGORIES = 'all'

export const isFixedCategory = ({ categoryId }: WorkCategory) => FIXED_CATEGORIES.includes(categoryId)
