import type { BusinessDialogConfig, DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import { storedTexts } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { LinkQuery } from './types'

export const pickerTitle = ({ dialogName }: BusinessDialogConfig): string => `${dialogName ?? ''}选择`

export const isTreeMenu = (menu: DialogMenu) => menu.styleType === '2'

const offers =
  (code: string) =>
  ({ buttonConfigJson }: DialogMenu) =>
    !buttonConfigJson || buttonConfigJson.includes(code)

export const offersAdding = offers('1001')
export const offersEditing = offers('1002')

/**
 * Combines two sets of conditions: `opener` comes from the form field, and `own` comes from the user in the
 * picker. A record is listed only if it matches both sets.
 */
export function withFieldConditions(opener: LinkQuery, own: BusinessListQuery): BusinessListQuery {
  const exact = { ...opener.customSearchMap }
  const conditions = [...(opener.searchValueList ?? []), ...(own.searchValueList ?? [])]
  for (const [searchKey, wanted] of Object.entries(own.customSearchMap ?? {})) {
    // `customSearchMap` can only contain one value for each key. If both sets have a value for the same key,
    // the user's value is added to the list of conditions instead.
    if (!exact[searchKey]) exact[searchKey] = wanted
    else if (wanted) conditions.push({ searchKey, checkedList: wanted.split(',') })
  }
  return {
    ...own,
    command: opener.command,
    customSearchMap: (opener.customSearchMap ?? own.customSearchMap) && exact,
    searchValueList: opener.searchValueList || conditions.length ? conditions : own.searchValueList,
  }
}

/**
 * Returns the columns to display below the title of a record. Leaves out columns that only repeat the title.
 */
export function columnsBelowTitle(
  { titleList = [] }: DialogMenu,
  record: BusinessRecord,
): NonNullable<DialogMenu['titleList']> {
  if (!record.showData) return []
  const texts = storedTexts(record)
  return titleList.filter(({ titleKey }) => texts[titleKey] !== record.keywordValue)
}

/** Returns the titles that several of these records have. */
export function repeatedTitles(records: BusinessRecord[]): Set<unknown> {
  const titles = records.map(({ keywordValue }) => keywordValue)
  const unseen = new Set(titles)
  // `delete` returns false if the title is already deleted, because a previous record has it.
  return new Set(titles.filter((title) => !unseen.delete(title)))
}
