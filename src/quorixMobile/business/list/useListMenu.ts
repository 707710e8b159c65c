import { computed, ref, shallowRef } from 'vue'
import { alreadyShown, networkTypeOf, Refusal } from '@/common/http/failure'
import { readJsonRecord } from '@/common/json'
import { useLatest } from '@/common/use/useLatest'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import {
  getColumnTitleList,
  getMenuMetaById,
  getSearchFormJson,
} from '@/quorixMobile/foundation/api/menuMetaApi'
import type { ColumnTitle, MenuMeta } from '@/quorixMobile/foundation/types/menu'
import type { ListProps } from './listProps'

/** "closed": the user may not open this menu here. */
export type LoadState = 'loading' | 'shown' | 'failed' | 'closed'

const NOT_FOUND = '4'

/** The menu of a list, its columns and its filter form. */
export function useListMenu(props: ListProps) {
  const meta = shallowRef<MenuMeta>()
  const columns = shallowRef<ColumnTitle[]>([])
  const filterForm = shallowRef<FormDefinition>()
  const state = ref<LoadState>('loading')
  const networkType = ref('')
  const latest = useLatest()

  function fail(type: string) {
    networkType.value = type
    state.value = 'failed'
  }

  async function loadMeta(menuId: string) {
    const asRecord = props.resources === 'index' || props.resources === 'application'
    return props.menuInfo ?? (await getMenuMetaById(menuId, asRecord)).data
  }

  async function loadFilterForm(menuId: string) {
    filterForm.value = readJsonRecord<FormDefinition>((await getSearchFormJson(menuId)).data)
  }

  /** Loads the menu, then its columns beside `loadRows`. */
  async function load(loadRows: () => Promise<void>): Promise<void> {
    const { menuId } = props
    if (!menuId) return fail(NOT_FOUND)
    const isLatest = latest.start()
    state.value = 'loading'
    loadFilterForm(menuId).catch(alreadyShown)
    try {
      meta.value = await loadMeta(menuId)
      if (!isLatest()) return
      const [titles] = await Promise.all([getColumnTitleList(menuId), loadRows()])
      if (!isLatest()) return
      columns.value = titles.data ?? []
      state.value = 'shown'
    } catch (error) {
      alreadyShown(error)
      if (!isLatest()) return
      if (!meta.value && error instanceof Refusal && error.status === 403) state.value = 'closed'
      else fail(networkTypeOf(error, '3'))
    }
  }

  return {
    id: props.menuId ?? '',
    meta,
    route: computed(() => meta.value?.instantRoute ?? ''),
    name: computed(() => meta.value?.menuName ?? ''),
    columns,
    filterForm,
    state,
    networkType,
    load,
  }
}

export type ListMenu = ReturnType<typeof useListMenu>
