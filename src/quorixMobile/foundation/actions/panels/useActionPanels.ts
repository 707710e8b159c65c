import { getCurrentInstance, shallowReactive, shallowRef, type Component } from 'vue'
import { toastUnsupported } from '@/common/ui/toast'
import type { View, ViewProps, WithoutStrayKeys } from '../../popup/globalViews'

export interface PanelRequest<V, Props, Instance> {
  component: V | undefined
  /** A page from the right unless it says otherwise. */
  frame?: 'page' | 'dialog' | 'sheet'
  /** Gives a page a title bar, for a component that has none. */
  title?: string
  props: (close: () => void) => WithoutStrayKeys<Props, ViewProps<V>>
  /** The user is back from a page. */
  onClosed?: () => void
  /** For a component that brings its own popup: opens it. */
  start?: (instance: Instance) => void
}

export interface OpenPanel extends Omit<PanelRequest<Component, never, never>, 'props'> {
  key: number
  props: object
  isOpen: boolean
}

/** The one popup that the actions of a view have open. */
export function useActionPanels() {
  const globalComponents = getCurrentInstance()?.appContext.components ?? {}
  const current = shallowRef<OpenPanel>()
  let openings = 0

  /** Says so when the app has no such component. */
  function open<V extends View, Props extends ViewProps<V>, Instance>(
    request: PanelRequest<V, Props, Instance>,
  ): void {
    const view: View | undefined = request.component
    const component = typeof view === 'string' ? globalComponents[view] : view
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
