import { getCurrentInstance, shallowReactive, shallowRef, type Component } from 'vue'
import { toastUnsupported } from '@/common/ui/toast'

export interface PanelRequest<Instance = never> {
  /** A component, or the name of a global one. */
  component: Component | string | undefined
  /** A page from the right unless it says otherwise. */
  frame?: 'page' | 'dialog' | 'sheet'
  /** Gives a page a title bar, for a component that has none. */
  title?: string
  props: (close: () => void) => Record<string, unknown>
  /** For a component that brings its own popup: opens it. */
  start?: (instance: Instance) => void
}

export interface OpenPanel extends Omit<PanelRequest, 'props'> {
  key: number
  props: Record<string, unknown>
  isOpen: boolean
}

/** The one popup that the actions of a view have open. */
export function useActionPanels() {
  const globalComponents = getCurrentInstance()?.appContext.components ?? {}
  const current = shallowRef<OpenPanel>()
  let openings = 0

  /** Says so when the app has no such component. */
  function open<Instance>(request: PanelRequest<Instance>): void {
    const component =
      typeof request.component === 'string' ? globalComponents[request.component] : request.component
    if (!component) return toastUnsupported()
    // Bound to this opening, so that a late answer of an older panel cannot close a newer one.
    const close = () => void (panel.isOpen = false)
    const panel: OpenPanel = shallowReactive({
      ...request,
      component,
      key: openings++,
      props: request.props(close),
      isOpen: true,
    })
    current.value = panel
  }

  return { current, open }
}

export type ActionPanels = ReturnType<typeof useActionPanels>
