import { onScopeDispose, ref, shallowReactive } from 'vue'
import { INDEXING_MS } from '@/common/use/useReloadAfterLostResponse'
import type { Outcome } from '@/quorixMobile/foundation/actions/recordTarget'
import type { PanelSection } from '../core/detailTabs'
import type { DetailLoad } from '../detail/useDetailLoader'
import { PANELS, type PanelEntry, type PanelList, type PanelLists, type PanelName } from './panelTable'

const DELAYED: Outcome[] = ['childAdded', 'flowStepAdded']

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

  /**
   * Increases when the steps of the flow must be loaded again. The components that show the steps watch this
   * number.
   */
  const flowStepsAdded = ref(0)
  const timers: ReturnType<typeof setTimeout>[] = []
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    timers.forEach(clearTimeout)
  })

  const reload = (names: PanelName[]) => names.forEach((name) => void listOf(name).reload())

  function reloadFor(outcome: Outcome) {
    if (outcome === 'viewVisited') return reload(NAMES)
    reload(NAMES.filter((name) => entryOf(name).reloadsOn.includes(outcome)))
    if (outcome === 'flowStepAdded') flowStepsAdded.value++
  }

  function after(outcome: Outcome) {
    if (isGone) return
    if (DELAYED.includes(outcome)) timers.push(setTimeout(() => reloadFor(outcome), INDEXING_MS))
    else reloadFor(outcome)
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
      void list.reload().then(() => retrying.delete(name))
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
    flowStepsAdded,
    after,
    lookOf,
    /** Reloads all lists, even those of panels that the menu hides. */
    reloadAll: () => reload(NAMES),
    retry,
    isBlank: (sections: PanelSection[]) => namesIn(sections).every((name) => lookOf(name) === 'nothing'),
    isLoading: (sections: PanelSection[]) =>
      namesIn(sections).some((name) => listOf(name).state.value === 'loading'),
  }
}

export type DetailPanels = ReturnType<typeof useDetailPanelLists>
