import { getCurrentInstance, shallowReactive, shallowRef, type Component } from 'vue'
import { toastUnsupported } from '@/common/ui/toast'
import type { View, ViewProps, WithoutStrayKeys } from '../../popup/globalViews'

interface PanelOptions {
  /** If omitted, the panel is a page that slides in from the right. */
  frame?: 'dialog' | 'sheet'
  /** Adds a title bar to a page. Set this if the component has no title bar of its own. */
  title?: string
  /** Called when the page, dialog or sheet has closed. */
  onClosed?: () => void
  /**
   * Only for a component that has its own popup, and so needs none of the options above. Called with the mounted component,
   * to open this popup.
   */
  start?: (instance: never) => void
}

export interface OpenPanel extends PanelOptions {
  component: Component
  props: object
  /** Different for each panel, so that the same component is created again. */
  key: number
  isOpen: boolean
}

/**
 * Manages the panel (a page, dialog or sheet) that a button's action opens. Only one panel is open at a time:
 * a new panel replaces the previous one.
 */
export function useActionPanels() {
  const globalComponents = getCurrentInstance()?.appContext.components ?? {}
  const current = shallowRef<OpenPanel>()
  let openings = 0

  /**
   * Opens a component, or a global view by its name. If the app has no such component, a message says that the function
   * is not supported.
   * `props` returns the props of the component. `WithoutStrayKeys` makes a misspelled prop a type error.
   */
  function open<V extends View, Props extends ViewProps<V>>(
    request: PanelOptions & {
      component: V | undefined
      props: (close: () => void) => WithoutStrayKeys<Props, ViewProps<V>>
    },
  ): void {
    const view: View | undefined = request.component
    const component = typeof view === 'string' ? globalComponents[view] : view
    if (!component) return toastUnsupported()
    // Closes only the panel that is opened here, and not `current`. A slow response in this panel must not
    // close a newer panel that has replaced it.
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
