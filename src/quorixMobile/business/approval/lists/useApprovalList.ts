import { shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import { usePagedList } from '@/common/use/usePagedList'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import type { ApprovalListQuery, ApprovalListRow } from '@/quorixMobile/foundation/types/approval'
import { openTask } from '@/quorixMobile/foundation/work/openTask'
import { draftAddress } from '../addresses'
import { isDraft } from './cardRules'
import { LIST_KINDS, type ListType } from './listKinds'

type Filter = Pick<ApprovalListQuery, 'executionTitle' | 'categoryId'>

interface Options {
  type: ListType
  isSearch?: boolean
  /**
   * Returns the current filter. Only called when the first page is loaded. Further pages use the same filter,
   * even if the user has changed it in the meantime.
   */
  filter: () => Filter
  /** Called when the user returns from the task detail of the native app. */
  onReturn: () => void
}

/** The rows of one of the four approval lists, or of a search in one of them. */
export function useApprovalList({ type, isSearch = false, filter, onReturn }: Options) {
  const router = useRouter()
  const { applicationId } = useAppStore()
  /**
   * The filter with which the list was last requested. The user may have chosen another one since, but not
   * confirmed it yet.
   */
  const usedFilter = shallowRef<Filter>({})

  const list = usePagedList<ApprovalListRow>({
    keyOf: (row) => row.executionId,
    async load(paging, isNew) {
      if (isNew) usedFilter.value = filter()
      const query = { ...paging, approvalApplicationId: applicationId, ...usedFilter.value }
      return (await LIST_KINDS[type].request(query)).data
    },
  })

  /**
   * Loads the list with a new filter. Removes the old rows first. Otherwise they would look like results of
   * the new filter, especially if loading fails.
   */
  function startOver() {
    list.clear()
    void list.reload()
  }

  function open(row: ApprovalListRow) {
    const isEdited = isDraft(row) && (isSearch || type === 'listmy')
    if (!isEdited) return openTask(row.taskId, onReturn, row.executionId)
    void router.push(draftAddress(row, isSearch ? type : undefined))
  }

  return { ...list, type, isSearch, usedFilter, startOver, open }
}

export type ApprovalList = ReturnType<typeof useApprovalList>
