import { shallowReactive, type Component } from 'vue'

export interface ShowOptions {
  /**
   * The name of a global component, or the component itself. Besides `props`, it receives its own id as
   * `popid`, and the function `cancel` that closes the panel. If there is no component with this name, the
   * panel is empty.
   */
  component: string | Component
  props?: Record<string, unknown>
  /** Called when the panel is about to close. The panel stays open until this function calls `finish`. */
  beforeClose?: (finish: () => void) => void
  /** Has no effect. Administrators' scripts pass the component that opens the panel. */
  parent?: unknown
}

export interface Panel {
  key: number
  id: string
  options: ShowOptions
  isOpen: boolean
  /**
   * The component that renders the panel. It is stored with the panel, so that a page without panels does not
   * load its code.
   */
  host: Component
}

/** A closed panel stays on the page for this time, so that its content is visible while it slides out. */
const REMOVE_AFTER_MS = 1000

/** The panels that `PopupHosts` renders, oldest first. */
export const panels = shallowReactive<Panel[]>([])

function finish(panel: Panel) {
  if (!panel.isOpen) return
  panel.isOpen = false
  setTimeout(() => panels.includes(panel) && panels.splice(panels.indexOf(panel), 1), REMOVE_AFTER_MS)
}

/** Closes a panel, unless its `beforeClose` keeps it open. */
export function closePanel(panel: Panel): void {
  if (!panel.isOpen) return
  if (panel.options.beforeClose) panel.options.beforeClose(() => finish(panel))
  else finish(panel)
}

/**
 * Closes all panels without asking their `beforeClose`, because the user has already left the page below
 * them.
 */
export const closeAllPanels = () => panels.forEach(finish)
