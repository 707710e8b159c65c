// What narrows a menu's records: its tabs, its statuses and the conditions of its filter form.
import { isRecord, readJsonList, withoutUnset } from '@/common/json'
import type { MenuMeta, StatusOption } from '../types/menu'
import type { ConditionLabel, SearchCondition } from '../types/query'

const entriesOf = <Entry>(json?: string) => withoutUnset(readJsonList<Entry>(json))?.filter(isRecord) ?? []

export const hasConditionLabels = (menu?: MenuMeta) => menu?.labelType === '2'

export const conditionLabelsOf = (menu?: MenuMeta): ConditionLabel[] =>
  hasConditionLabels(menu) ? entriesOf<ConditionLabel>(menu?.labelJson) : []

export const statusOptionsOf = (menu?: MenuMeta): StatusOption[] =>
  menu?.attr?.statusKey ? entriesOf<StatusOption>(menu.attr.statusList) : []

const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : (value ?? '') !== '')

/** The filter form gives a condition for every field, also for those left empty. */
export const isApplied = ({ searchValue, rangeStart, rangeEnd, checkedList }: SearchCondition) =>
  [searchValue, rangeStart, rangeEnd, checkedList].some(isFilled)

export function labelNameProblem(name: string): string | undefined {
  if (!name) return '请输入标签名称！'
  return name.length > 12 ? '标签长度不能超过12个字！' : undefined
}
