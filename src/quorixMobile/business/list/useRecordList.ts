import { inject, provide, shallowRef, type InjectionKey } from 'vue'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { useListActions } from './buttons/useListActions'
import { useListButtons } from './buttons/useListButtons'
import { useListTabs } from './labels/useListTabs'
import type { ListProps } from './listProps'
import { useListMenu } from './useListMenu'
import { useListQuery } from './useListQuery'
import { useListSelection } from './useListSelection'

function createRecordList(props: ListProps) {
  const menu = useListMenu(props)
  const query = useListQuery(props, () => menu.route.value)
  const tabs = useListTabs(props, menu, query)
  const buttons = useListButtons(menu, tabs)

  async function loadRows() {
    tabs.setUp()
    await query.pages.reload()
    if (query.pages.state.value === 'failed') throw query.pages.failure.value
  }

  return {
    props,
    menu,
    query,
    tabs,
    buttons,
    selection: useListSelection(query),
    actions: useListActions(props, menu, query, buttons),
    /** The row whose button sheet is open. */
    sheetRow: shallowRef<BusinessRecord>(),
    start: () => menu.load(loadRows),
  }
}

export type RecordList = ReturnType<typeof createRecordList>

const key: InjectionKey<RecordList> = Symbol('record list')

/** The state of one menu's list, for the calling component and all parts below it. */
export function provideRecordList(props: ListProps): RecordList {
  const list = createRecordList(props)
  provide(key, list)
  return list
}

export const useRecordList = () => inject(key) as RecordList
