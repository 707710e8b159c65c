import type { FilterColumn } from './setUp'
import type { Criteria } from './useMemberSearch'

/** What a filter is set to. */
export interface FilterChoice {
  value: string
  /** The option's name, or "2008届/高三（1）班". */
  title: string
}

/** By the key of its column. */
export type FilterChoices = Record<string, FilterChoice | undefined>

const SEARCHABLE = ['list', 'area']

export const searchListOf = (columns: FilterColumn[], choices: FilterChoices): Criteria['searchList'] =>
  columns
    .filter(({ type }) => SEARCHABLE.includes(type))
    .flatMap(({ key }) => {
      const choice = choices[key]
      return choice ? [{ key, value: choice.value }] : []
    })
