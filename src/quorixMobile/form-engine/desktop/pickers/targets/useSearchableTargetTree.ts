import { onScopeDispose, reactive, watch } from 'vue'
import type { SelectedUser } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import { queryItemTree } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'

/** How long the tree waits after loading, before it automatically expands the rows of the first level. */
const OPENING_DELAY_MS = 300

const nothing = () => ({
  itemName: '',
  leaderList: [] as SelectedUser[],
  partyList: [] as SelectedUser[],
})

const idsOf = (people: SelectedUser[]) => people.flatMap(({ identityId }) => identityId || [])

/** The tree of targets below a record, and the filter with which the user searches it. */
export function useSearchableTargetTree(rootItemId: string) {
  const filter = reactive(nothing())
  /** The filter of the last search. A retry sends it again, even if the user has changed the filter since. */
  let searched = nothing()

  const tree = useLazyTree<TargetTreeItem>({
    keyOf: ({ itemId }) => itemId,
    isBranch: ({ hasChildren }) => Boolean(hasChildren),
    childrenOf: ({ hasLoadChildren, childrenList }) => (hasLoadChildren ? (childrenList ?? []) : undefined),
    async loadRoots() {
      const { itemName, leaderList, partyList } = searched
      const { data } = await queryItemTree({
        currentModuleId: '',
        headerUsersList: [],
        partUsersList: [],
        rootItemId,
        targerItemId: '',
        itemName,
        leaderList: idsOf(leaderList),
        partyList: idsOf(partyList),
      })
      return data ?? []
    },
    loadChildren: async ({ itemId }) =>
      (await queryItemTree({ rootItemId, parentItemId: itemId })).data ?? [],
  })

  let opening: ReturnType<typeof setTimeout> | undefined
  const openFirstLevel = () => {
    for (const { node, kind, ancestors } of tree.rows.value)
      if (!ancestors.length && kind !== 'leaf') void tree.open(node)
  }
  watch(tree.state, (state) => {
    clearTimeout(opening)
    if (state === 'loaded') opening = setTimeout(openFirstLevel, OPENING_DELAY_MS)
  })
  onScopeDispose(() => clearTimeout(opening))

  function search() {
    searched = { ...filter }
    void tree.reset()
  }

  return {
    tree,
    filter,
    search,
    /** Clears the filter. The tree only changes with the next search. */
    resetFilter: () => void Object.assign(filter, nothing()),
  }
}
