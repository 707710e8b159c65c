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
  /** Draws the panel. The opener brings it along, so that a page without panels starts without the kit. */
  host: Component
}

/** A closed panel stays this long, so that it slides out with its content. */
const REMOVE_AFTER_MS = 1000

/** What `PopupHosts` draws, oldest first. */
export const panels = shallowReactive<Panel[]>([])

function finish(panel: Panel) {
  if (!panel.isOpen) return
  panel.isOpen = false
  setTimeout(() => panels.includes(panel) && panels.splice(panels.indexOf(panel), 1), REMOVE_AFTER_MS)
}

export function closePanel(panel: Panel): void {
  if (!panel.isOpen) return
  if (panel.options.beforeClose) panel.options.beforeClose(() => finish(panel))
  else finish(panel)
}

/** For when the page under the panels has gone. */
export const dropPanels = () => panels.forEach(finish)
