import { computed, ref, shallowRef } from 'vue'
import { toastFailure } from '@/common/ui/toast'
import { useLazyTree } from '@/common/use/useLazyTree'
import { usePagedList } from '@/common/use/usePagedList'
import { queryItemTree } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import { queryWorkTreeForPage } from '../../api/workTargetApi'
import type { CategoryEntry, ChosenMenu } from '../categories/categorySources'
import type { PickerKind } from './pickerKinds'

/**
 * A picked work item. Its id and its title are repeated as `workId` and `workTitle`, because the pages that
 * use the picker expect these names.
 */
export type PickedItem = TargetTreeItem & { workId: string; workTitle: string; categoryName: string }

export interface ItemChoice {
  item: PickedItem
  /** The menu in which the user has found the item. The next time, the picker opens with this menu. */
  menu: ChosenMenu
}

const isMenu = (entry: CategoryEntry): entry is ChosenMenu => Boolean(entry.menuId)

/** The state of `WorkItemPicker`: the chosen menu, the tree of its work items, and the selected item. */
export function useSingleItemChoice(kind: PickerKind, earlier?: ItemChoice) {
  const menu = shallowRef(earlier?.menu)
  /** The selected item and its menu. The item stays selected while the user opens another menu. */
  const marked = shallowRef<{ row: TargetTreeItem; menu: ChosenMenu } | undefined>(
    earlier && { row: earlier.item, menu: earlier.menu },
  )
  const isChoosingMenu = ref(true)

  const pages = usePagedList<TargetTreeItem>({
    load: async (paging) => (await queryWorkTreeForPage(kind.query(menu.value?.menuId ?? '', paging))).data,
    keyOf: ({ itemId }) => itemId,
    endsAt: 'emptyPage',
  })
  const tree = useLazyTree<TargetTreeItem>({
    keyOf: ({ itemId }) => itemId,
    roots: pages.rows,
    isBranch: ({ hasChildren }) => Boolean(hasChildren),
    childrenOf: ({ hasLoadChildren, childrenList }) => (hasLoadChildren ? (childrenList ?? []) : undefined),
    loadChildren: async ({ itemId }) => (await queryItemTree({ parentItemId: itemId })).data ?? [],
  })

  function showItems() {
    pages.clear()
    void tree.reset()
    void pages.reload()
  }
  if (menu.value) showItems()

  function chooseMenu(entry: CategoryEntry) {
    if (!isMenu(entry)) return toastFailure('请选择数据')
    menu.value = entry
    isChoosingMenu.value = false
    showItems()
  }

  const mark = (row: TargetTreeItem) => void (menu.value && (marked.value = { row, menu: menu.value }))

  /** What the button "保存" (save) returns. Undefined if no item is selected. */
  const choice = computed((): ItemChoice | undefined => {
    if (!marked.value?.row.itemId) return undefined
    const { row, menu } = marked.value
    const { itemId: workId, itemName: workTitle } = row
    return { menu, item: { ...row, workId, workTitle, categoryName: menu.categoryName } }
  })

  return { menu, marked, choice, isChoosingMenu, pages, tree, chooseMenu, mark }
}
