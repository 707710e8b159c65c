// Rules for the search conditions of a record list: its tabs, its statuses and its filter form.
import { isRecord, readJsonList, withoutNullFields } from '@/common/json'
import type { MenuMeta, StatusOption } from '../types/menu'
import type { ConditionLabel, SearchCondition } from '../types/query'

const entriesOf = <Entry>(json?: string) =>
  withoutNullFields(readJsonList<Entry>(json))?.filter(isRecord) ?? []

export const usesConditionTabs = (menu?: MenuMeta) => menu?.labelType === '2'

/**
 * Returns the tabs above the record list that an administrator has defined for a menu. Each tab is a search
 * condition.
 */
export const conditionTabsOf = (menu?: MenuMeta): ConditionLabel[] =>
  usesConditionTabs(menu) ? entriesOf<ConditionLabel>(menu?.labelJson) : []

/** Returns the statuses by which the user can filter the records of a menu. */
export const statusOptionsOf = (menu?: MenuMeta): StatusOption[] =>
  menu?.attr?.statusKey ? entriesOf<StatusOption>(menu.attr.statusList) : []

const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : (value ?? '') !== '')

/**
 * Returns true if a search condition contains a value. The filter form creates a condition for every field,
 * even if the user has left the field empty.
 */
export const hasSearchValue = ({ searchValue, rangeStart, rangeEnd, checkedList }: SearchCondition) =>
  [searchValue, rangeStart, rangeEnd, checkedList].some(isFilled)

/** Returns an error message if the name of a new label is empty or too long. */
export function labelNameProblem(name: string): string | undefined {
  if (!name) return '请输入标签名称！'
  return name.length > 12 ? '标签长度不能超过12个字！' : undefined
}
