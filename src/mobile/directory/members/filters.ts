import type { Criteria } from './useMemberSearch'
import type { FilterColumn } from './useSearchSettings'

/** The option that the user has chosen in a filter. */
export interface FilterChoice {
  value: string
  /**
   * The text on the filter's button: the name of the option. If the option is below another one, the text
   * contains both names, such as "2008届/高三（1）班".
   */
  title: string
}

/** The chosen options of all filters, by the `key` of the `FilterColumn`. */
export type FilterChoices = Record<string, FilterChoice | undefined>

const SEARCHABLE = ['list', 'area']

/**
 * Returns the chosen options in the format of the search request. Filters without a choice, or of an unknown
 * type, are left out.
 */
export const searchListOf = (columns: FilterColumn[], choices: FilterChoices): Criteria['searchList'] =>
  columns
    .filter(({ type }) => SEARCHABLE.includes(type))
    .flatMap(({ key }) => {
      const choice = choices[key]
      return choice ? [{ key, value: choice.value }] : []
    })
