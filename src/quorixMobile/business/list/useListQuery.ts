import { computed, ref, shallowRef } from 'vue'
import { usePagedList } from '@/common/use/usePagedList'
import { queryBusinessEs } from '@/quorixMobile/foundation/api/businessApi'
import type { BusinessListQuery, SearchCondition } from '@/quorixMobile/foundation/types/query'
import type { BusinessRecord, FieldValues } from '@/quorixMobile/foundation/types/record'
import type { ListProps } from './listProps'
import { isApplied } from './listRules'

const NEXT_PAGE_DELAY_MS = 500

const firstQuery = ({ menuId, childrenMenuId, queryPersonalFlag }: ListProps): BusinessListQuery => ({
  currentModuleId: menuId,
  menuId,
  keywordValue: '',
  identityIds: [],
  organIds: [],
  labelId: '',
  searchValueList: [],
  customSearchMap: {},
  childrenMenuId: childrenMenuId || undefined,
  queryPersonalFlag: queryPersonalFlag || (childrenMenuId ? '1' : undefined),
})

/** The list's one query and its rows. Search box, filter form, tabs and status boxes each change their own keys. */
export function useListQuery(props: ListProps, route: () => string) {
  const query = shallowRef(firstQuery(props))
  /** What the filter form shows when it opens again. */
  const filterValues = shallowRef<FieldValues>({})
  /** Rises whenever the rows have started anew. */
  const generation = ref(0)

  const pages = usePagedList<BusinessRecord>({
    keyOf: (row) => row.id,
    nextPageDelay: NEXT_PAGE_DELAY_MS,
    async load(paging) {
      const body = { ...query.value, parentBusinessId: props.parentBusinessId ?? '' }
      return (await queryBusinessEs(route(), paging, body)).data
    },
    onFirstPage: () => generation.value++,
  })

  const change = (keys: BusinessListQuery) => void (query.value = { ...query.value, ...keys })

  const setCondition = (key: string, value: string) =>
    change({ customSearchMap: { ...query.value.customSearchMap, [key]: value } })

  function startOver(keys: BusinessListQuery) {
    change(keys)
    pages.clear()
    void pages.reload()
  }

  function filter(values: FieldValues, searchValueList: SearchCondition[]) {
    filterValues.value = values
    startOver({ searchValueList })
  }

  function replaceRow(record: BusinessRecord) {
    pages.rows.value = pages.rows.value.map((row) => (row.id === record.id ? record : row))
  }

  return {
    pages,
    generation,
    filterValues,
    current: computed(() => query.value),
    isFiltered: computed(() => Boolean(query.value.searchValueList?.some(isApplied))),
    change,
    setCondition,
    search: (keywordValue: string) => startOver({ keywordValue }),
    filter,
    /** Drops the filter form's conditions; keyword, tab and statuses stay. */
    resetQuery: () => filter({}, []),
    replaceRow,
  }
}

export type ListQuery = ReturnType<typeof useListQuery>
