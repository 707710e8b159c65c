import { shallowReactive } from 'vue'
import { closePanel, panels, type ShowOptions } from './panels'
import PopupHost from './PopupHost.vue'

let seed = 0

const openPanel = (id: string) => panels.find((panel) => panel.isOpen && panel.id === id)

/** Opens components as full-screen panels over the current page, without a change of route. */
export const $wqpop = {
  getId: () => `wq_pop_client_${Date.now()}_${seed++}`,

  /** Gives the panel's id; nothing when a panel with the wanted id is open already. */
  show(options: ShowOptions, extra?: { id?: string }): string | undefined {
    const id = extra?.id || $wqpop.getId()
    if (openPanel(id)) return undefined
    panels.push(shallowReactive({ key: seed++, id, options, isOpen: true, host: PopupHost }))
    return id
  },

  close(id: string): void {
    const panel = openPanel(id)
    if (panel) closePanel(panel)
  },
}
