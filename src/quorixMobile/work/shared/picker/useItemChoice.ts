import { computed, ref, shallowRef } from 'vue'
import { toastFailure } from '@/common/ui/toast'
import { useLazyTree } from '@/common/use/useLazyTree'
import { usePagedList } from '@/common/use/usePagedList'
import { queryItemTree } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import { queryWorkTreeForPage } from '../../api/workTargetApi'
import type { CategoryEntry, ChosenMenu } from '../categories/categorySources'
import type { PickerKind } from './pickerKinds'

/** A picked work item, as its users read it. */
export type PickedItem = TargetTreeItem & { workId: string; workTitle: string; categoryName: string }

export interface ItemChoice {
  item: PickedItem
  /** The menu, and its category, under which the item was found: to open the picker with it once more. */
  menu: ChosenMenu
}

const isMenu = (entry: CategoryEntry): entry is ChosenMenu => Boolean(entry.menuId)

/** The menu that is shown, the tree of its work items, and the marked one. */
export function useItemChoice(kind: PickerKind, earlier?: ItemChoice) {
  const menu = shallowRef(earlier?.menu)
  /** It keeps its own menu: it stays marked while another one is being looked through. */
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

  /** What "保存" hands over. */
  const choice = computed((): ItemChoice | undefined => {
    if (!marked.value?.row.itemId) return undefined
    const { row, menu } = marked.value
    const { itemId: workId, itemName: workTitle } = row
    return { menu, item: { ...row, workId, workTitle, categoryName: menu.categoryName } }
  })

  return { menu, marked, choice, isChoosingMenu, pages, tree, chooseMenu, mark }
}
