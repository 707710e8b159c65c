import { shallowReactive, type Component } from 'vue'

export interface ShowOptions {
  /** The name of a global component, or the component itself. It also receives `cancel` and `popid`. */
  component: string | Component
  props?: Record<string, unknown>
  /** Decides when the panel may go, by calling `finish`. */
  beforeClose?: (finish: () => void) => void
  /** Designers' scripts name the opener; a panel sees store and router without it. */
  parent?: unknown
}

export interface Panel {
  key: number
  id: string
  options: ShowOptions
  isOpen: boolean
}

/** A closed panel stays this long, so that it slides out with its content. */
const REMOVE_AFTER_MS = 1000

/** What `PopupHosts` draws, oldest first. */
export const panels = shallowReactive<Panel[]>([])
let seed = 0

const openPanel = (id: string) => panels.find((panel) => panel.isOpen && panel.id === id)

function finish(panel: Panel) {
  if (!panel.isOpen) return
  panel.isOpen = false
  setTimeout(() => panels.splice(panels.indexOf(panel), 1), REMOVE_AFTER_MS)
}

export function closePanel(panel: Panel): void {
  if (!panel.isOpen) return
  if (panel.options.beforeClose) panel.options.beforeClose(() => finish(panel))
  else finish(panel)
}

/** For when the page under the panels has gone. */
export const dropPanels = () => panels.forEach(finish)

/** Opens components as full-screen panels over the current page, without a change of route. */
export const $wqpop = {
  getId: () => `wq_pop_client_${Date.now()}_${seed++}`,

  /** Gives the panel's id; nothing when a panel with the wanted id is open already. */
  show(options: ShowOptions, extra?: { id?: string }): string | undefined {
    const id = extra?.id || $wqpop.getId()
    if (openPanel(id)) return undefined
    panels.push(shallowReactive({ key: seed++, id, options, isOpen: true }))
    return id
  },

  close(id: string): void {
    const panel = openPanel(id)
    if (panel) closePanel(panel)
  },
}
