import { shallowReactive } from 'vue'
import type { View, ViewProps } from './globalViews'
import { requestPanelClose, panels, type ShowOptions } from './panels'
import PopupHost from './PopupHost.vue'

let seed = 0

const openPanel = (id: string) => panels.find((panel) => panel.isOpen && panel.id === id)

/**
 * Opens panels for administrators' scripts. The scripts can open any component with any props, so the types
 * are not checked.
 */
export const untypedPopups = {
  getId: () => `wq_pop_client_${Date.now()}_${seed++}`,

  show(options: ShowOptions, extra?: { id?: string }): string | undefined {
    const id = extra?.id || untypedPopups.getId()
    if (openPanel(id)) return undefined
    panels.push(shallowReactive({ key: seed++, id, options, isOpen: true, host: PopupHost }))
    return id
  },

  close(id: string): void {
    const panel = openPanel(id)
    if (panel) requestPanelClose(panel)
  },
}

type ViewOptions<V> = Omit<ShowOptions, 'component' | 'props'> & {
  component: V
  props: NoInfer<ViewProps<V>>
}

interface PopupService extends Omit<typeof untypedPopups, 'show'> {
  /** Opens a panel and returns its id. Returns undefined if a panel with the same id is already open. */
  show<V extends View>(options: ViewOptions<V>, extra?: { id?: string }): string | undefined
}

/** Opens components as full-screen panels above the current page. The URL of the page does not change. */
export const $wqpop = untypedPopups as PopupService
