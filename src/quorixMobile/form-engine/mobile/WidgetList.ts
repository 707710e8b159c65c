import { h, type Component, type VNode } from 'vue'
import type { FormWidget } from '../core/types'
import { useLiveForm } from '../runtime/inject'
import MobileColItem from './containers/MobileColItem.vue'
import MobileReport from './containers/MobileReport.vue'
import MobileTabItem from './containers/MobileTabItem.vue'
import { MobileFormItem } from './MobileFormItem'

/** The widgets of the form, or of a column, pane or cell. */
export function WidgetList({ list }: { list: FormWidget[] }): VNode[] {
  const form = useLiveForm()
  // Looked up while drawing: the containers import this file in turn.
  const containers: Record<string, Component | undefined> = {
    grid: MobileColItem,
    tabs: MobileTabItem,
    report: MobileReport,
  }
  return list.flatMap((widget) => {
    const { key, type } = widget
    const field = form.fieldOf(widget)
    if (field) return h(MobileFormItem, { key, field })
    const container = containers[type]
    return container ? h(container, { key, element: widget }) : []
  })
}

WidgetList.props = ['list']
