import { getCurrentInstance, shallowReactive, shallowRef, type Component } from 'vue'
import { toastUnsupported } from '@/common/ui/toast'
import type { View, ViewProps, WithoutStrayKeys } from '../../popup/globalViews'

/**
 * What `open` needs to open the view `V` as a panel. Callers don't write the other two types: TypeScript infers them from
 * the functions `props` and `start`. So a misspelled prop is a type error.
 */
export interface PanelRequest<V, Props, Instance> {
  component: V | undefined
  /** If omitted, the panel is a page that slides in from the right. */
  frame?: 'dialog' | 'sheet'
  /** Adds a title bar to a page. Set this if the component has no title bar of its own. */
  title?: string
  props: (close: () => void) => WithoutStrayKeys<Props, ViewProps<V>>
  /** Called when the panel has closed. A component that has its own popup does not call it. */
  onClosed?: () => void
  /**
   * Only for a component that has its own popup. Called after the component has been mounted, to open that
   * popup.
   */
  start?: (instance: Instance) => void
}

export interface OpenPanel extends Omit<PanelRequest<Component, never, never>, 'props'> {
  key: number
  props: object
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
   * Opens a component as a panel. If the app has no such component, a message says that the function is not
   * supported.
   */
  function open<V extends View, Props extends ViewProps<V>, Instance>(
    request: PanelRequest<V, Props, Instance>,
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
