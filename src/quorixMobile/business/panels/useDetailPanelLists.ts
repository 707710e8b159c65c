import { onScopeDispose, ref, shallowReactive } from 'vue'
import type { Outcome } from '@/quorixMobile/foundation/actions/recordTarget'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { PanelSection } from '../core/detailTabs'
import type { DetailLoad } from '../detail/useDetailLoader'
import { PANELS, type PanelEntry, type PanelList, type PanelLists, type PanelName } from './panelTable'

const NAMES = Object.keys(PANELS) as PanelName[]
const entryOf = (name: PanelName): PanelEntry => PANELS[name]

/** The lists in the panels of a record's detail page, with their rows and filters. */
export function useDetailPanelLists(load: Pick<DetailLoad, 'route' | 'record' | 'menuId' | 'menu'>) {
  const record = {
    route: load.route,
    businessId: load.record.value.id,
    menuId: load.menuId.value,
    taskId: () => load.record.value.taskId,
  }
  const lists = Object.fromEntries(NAMES.map((name) => [name, entryOf(name).useList(record)])) as PanelLists
  const listOf = (name: PanelName): PanelList => lists[name]

  /** Increases with each reload. Parts of a panel that load data of their own then load it again. */
  const reloadCount = ref(0)

  function reload(names = NAMES) {
    reloadCount.value++
    for (const name of names) void listOf(name).reloadShownPages()
  }

  // `reloadWhenIndexed` only notices that the page was closed if it is called during the setup. `reloadAfter` calls it later,
  // and so checks `isGone`.
  let isGone = false
  onScopeDispose(() => (isGone = true))

  /** Reloads the lists that an action may have changed, as soon as the server lists a new entry. */
  function reloadAfter(outcome: Outcome) {
    const concerned = NAMES.filter(
      (name) => outcome === 'recordMayHaveChanged' || entryOf(name).reloadsOn.includes(outcome),
    )
    reloadWhenIndexed(() => isGone || reload(concerned))()
  }

  function isSwitchedOff(name: PanelName) {
    const { switchNumber } = entryOf(name)
    return Boolean(switchNumber && load.menu.value?.disableActionMap[switchNumber])
  }

  const retrying = shallowReactive(new Set<PanelName>())

  /**
   * Reloads all lists that have failed and have no rows to show. After a connection failure, the user only
   * has to tap once, and not once for each list.
   */
  function retry() {
    for (const name of NAMES) {
      const list = listOf(name)
      if (list.state.value !== 'failed' || list.total.value > 0 || isSwitchedOff(name)) continue
      retrying.add(name)
      void list.reloadShownPages().then(() => retrying.delete(name))
    }
  }

  /**
   * Returns what is displayed at the position of a panel. While a failed list is loaded again, this is a
   * loading sign. If nothing were displayed, the page would move under the user's finger.
   */
  function lookOf(name: PanelName): 'panel' | 'retry' | 'retrying' | 'nothing' {
    const { total, isFiltered, isAlwaysShown, state } = listOf(name)
    if (isSwitchedOff(name)) return 'nothing'
    if (total.value > 0 || isFiltered?.value || isAlwaysShown?.value) return 'panel'
    if (retrying.has(name)) return 'retrying'
    return state.value === 'failed' ? 'retry' : 'nothing'
  }

  const namesIn = (sections: PanelSection[]) =>
    NAMES.filter((name) => sections.some((section) => section === entryOf(name).section))

  return {
    lists,
    reload,
    reloadAfter,
    reloadCount,
    lookOf,
    retry,
    isBlank: (sections: PanelSection[]) => namesIn(sections).every((name) => lookOf(name) === 'nothing'),
    isLoading: (sections: PanelSection[]) =>
      namesIn(sections).some((name) => listOf(name).state.value === 'loading'),
  }
}

export type DetailPanels = ReturnType<typeof useDetailPanelLists>
