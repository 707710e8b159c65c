import { computed, ref, shallowRef } from 'vue'
import { logUnlessShown, Refusal, FinalFailure } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { useFilterForm } from '@/quorixMobile/form-engine/host/useFilterForm'
import { getColumnTitleList, getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { ColumnTitle, MenuMeta } from '@/quorixMobile/foundation/types/menu'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { ListProps } from './listProps'

/** "closed" means that the user may not open this menu. */
export type LoadState = 'loading' | 'shown' | 'failed' | 'closed'

const NO_MENU = new FinalFailure('没有找到要打开的列表')

/** The menu of a list, with its columns and its filter form. */
export function useListMenu(props: ListProps) {
  const meta = shallowRef<MenuMeta>()
  const columns = shallowRef<ColumnTitle[]>([])
  const filter = useFilterForm(props.menuId, { failsInPlace: true })
  const state = ref<LoadState>('loading')
  const failure = shallowRef<unknown>()
  const latest = useLatest()

  function fail(error: unknown) {
    failure.value = error
    state.value = 'failed'
  }

  async function loadMeta(menuId: string) {
    const inApplicationOrIndex = props.resources === 'index' || props.resources === 'application'
    return props.menuInfo ?? (await getMenuMetaById(menuId, inApplicationOrIndex)).data
  }

  /** Loads the menu first. Then loads its columns, and calls `loadRows` at the same time. */
  async function load(loadRows: () => Promise<void>): Promise<void> {
    const { menuId } = props
    if (!menuId) return fail(NO_MENU)
    const isLatest = latest.start()
    state.value = 'loading'
    if (filter.failure.value) void filter.reload()
    try {
      meta.value = await loadMeta(menuId)
      if (!isLatest()) return
      const [titles] = await Promise.all([getColumnTitleList(menuId), loadRows()])
      if (!isLatest()) return
      columns.value = titles.data ?? []
      state.value = 'shown'
    } catch (error) {
      logUnlessShown(error)
      if (!isLatest()) return
      if (!meta.value && error instanceof Refusal && error.isForbidden) state.value = 'closed'
      else fail(error)
    }
  }

  const id = props.menuId ?? ''
  const route = computed(() => meta.value?.instantRoute ?? '')

  return {
    id,
    meta,
    route,
    name: computed(() => meta.value?.menuName ?? ''),
    columns,
    filter,
    state,
    failure,
    load,
    /** Returns the menu of the rows. A list can show the records of a child menu instead of its own (`childrenMenuId`). */
    menuOfRows: () =>
      props.childrenMenuId
        ? { menuId: props.childrenMenuId, instantRoute: ANY_ROUTE }
        : { menuId: id, instantRoute: route.value },
  }
}

export type ListMenu = ReturnType<typeof useListMenu>
